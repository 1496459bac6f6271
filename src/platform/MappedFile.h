#pragma once
#include <cstddef>
#include <span>
#include <string>

namespace platform {

/// A file that is read from disk where somebody looks at it, for large ones of which little is needed.
class MappedFile {
public:
    /// Empty when it can't be read.
    explicit MappedFile(const std::string& path);
    ~MappedFile();
    MappedFile(const MappedFile&) = delete;

    std::span<const unsigned char> bytes() const;
    /// Gives back the memory of what was read. It is read anew when somebody looks again.
    void forget() const;

private:
    void* start_ = nullptr;
    std::size_t size_ = 0;
};

}  // namespace platform
