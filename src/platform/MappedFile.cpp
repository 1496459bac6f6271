/*
 * Maps a whole file read-only for as long as the object lives; when a step fails, the span is
 * empty.
 */
#include "platform/MappedFile.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace platform {

MappedFile::MappedFile(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return;
    struct stat about{};
    // A mapping of length 0 is refused, so an empty file ends like an unreadable one.
    if (fstat(file, &about) == 0 && about.st_size > 0) {
        const auto size = static_cast<std::size_t>(about.st_size);
        void* start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
        if (start != MAP_FAILED) start_ = start, size_ = size;
    }
    // The mapping stays valid without the descriptor.
    close(file);
}

MappedFile::~MappedFile() {
    if (start_) munmap(start_, size_);
}

std::span<const unsigned char> MappedFile::bytes() const {
    return {static_cast<const unsigned char*>(start_), size_};
}

void MappedFile::forget() const {
    if (start_) madvise(start_, size_, MADV_DONTNEED);
}

}  // namespace platform
