#include "platform/Files.h"

#include <filesystem>
#include <fstream>

#include "platform/Log.h"

namespace platform {

std::optional<std::string> readFile(const std::string& path) {
    if (std::error_code error; !std::filesystem::is_regular_file(path, error)) return std::nullopt;
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    const auto size = file.tellg();
    if (!file || size < 0) return std::nullopt;
    std::string content(static_cast<std::size_t>(size), '\0');
    file.seekg(0);
    if (!file.read(content.data(), size)) return std::nullopt;
    return content;
}

bool writeFile(const std::string& path, std::string_view content) {
    namespace fs = std::filesystem;
    const std::string draft = path + ".new";
    std::error_code error;
    if (const auto folder = fs::path(path).parent_path(); !folder.empty())
        fs::create_directories(folder, error);
    std::ofstream file(draft, std::ios::binary);
    file.write(content.data(), static_cast<std::streamsize>(content.size()));
    file.close();
    if (file) fs::rename(draft, path, error);
    if (!file || error) {
        logError("{} can't be written", path);
        return false;
    }
    return true;
}

}  // namespace platform
