#include "platform/Memory.h"

#include <cstdlib>
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace platform {

void returnFreedMemory() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

void keepHeapsSmall() {
#ifdef __GLIBC__
    constexpr int kMegabyte = 1 << 20;
    mallopt(M_ARENA_MAX, 2);
    // malloc_trim leaves what lies free at the end of the second heap.
    mallopt(M_TRIM_THRESHOLD, 2 * kMegabyte);
    // Set alone, that would have every picture mapped anew, and the player wait for it.
    mallopt(M_MMAP_THRESHOLD, 16 * kMegabyte);
#endif
}

}  // namespace platform
