#include "platform/Memory.h"

#include <cstdlib>
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace platform {

void returnLargeBlocks() {
#ifdef __GLIBC__
    constexpr int kLarge = 256 << 10;
    mallopt(M_MMAP_THRESHOLD, kLarge);
#endif
}

void returnGaps() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

}  // namespace platform
