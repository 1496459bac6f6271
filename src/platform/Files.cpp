#include "platform/Files.h"

#include <fstream>

namespace platform {

std::optional<std::string> readFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    const auto size = file.tellg();
    if (!file || size < 0) return std::nullopt;
    std::string content(static_cast<std::size_t>(size), '\0');
    file.seekg(0);
    if (!file.read(content.data(), size)) return std::nullopt;
    return content;
}

}  // namespace platform
