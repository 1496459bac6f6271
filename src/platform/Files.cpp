/*
 * Finds the game's folder and reads and writes whole files. Names that begin with config/ or ui/
 * are looked up in that folder by readFile, others are used as they are; writeFile takes its path
 * unchanged. The folder is searched for once, at the first use, so later changes of the
 * environment or working directory have no effect on it.
 */
#include "platform/Files.h"

#include <filesystem>
#include <fstream>

#include "platform/Log.h"

namespace platform {

namespace fs = std::filesystem;

namespace {

std::string findGameFolder() {
    const auto holdsGame = [](const fs::path& folder) {
        std::error_code error;
        return fs::is_directory(folder / "config", error) && fs::is_directory(folder / "ui", error);
    };
    // A named folder wins without a check of its content. Joining an empty name adds the closing
    // slash that inGameFolder needs, as it merely puts the strings together.
    if (const char* named = std::getenv("GAME_FOLDER")) return fs::path(named) / "";
    if (holdsGame(".")) return "";
    std::error_code error;
    fs::path folder = fs::read_symlink("/proc/self/exe", error).parent_path();
    while (!holdsGame(folder)) {
        // At the root nothing is left to climb; the empty answer means the working directory.
        if (!folder.has_relative_path()) return "";
        folder = folder.parent_path();
    }
    return folder / "";
}

}  // namespace

const std::string& gameFolder() {
    static const std::string folder = findGameFolder();
    return folder;
}

std::string inGameFolder(const std::string& path) {
    return path.starts_with("config/") || path.starts_with("ui/") ? gameFolder() + path : path;
}

std::optional<std::string> readFile(const std::string& name) {
    const std::string path = inGameFolder(name);
    if (std::error_code error; !fs::is_regular_file(path, error)) return std::nullopt;
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    const auto size = file.tellg();
    if (!file || size < 0) return std::nullopt;
    std::string content(static_cast<std::size_t>(size), '\0');
    file.seekg(0);
    if (!file.read(content.data(), size)) return std::nullopt;
    return content;
}

bool writeFile(const std::string& path, std::string_view content) {
    const std::string draft = path + ".new";
    std::error_code error;
    if (const auto folder = fs::path(path).parent_path(); !folder.empty())
        fs::create_directories(folder, error);
    std::ofstream file(draft, std::ios::binary);
    file.write(content.data(), static_cast<std::streamsize>(content.size()));
    // Closing flushes, so a full disk shows in the check below, before the draft replaces the old
    // file.
    file.close();
    if (file) fs::rename(draft, path, error);
    if (!file || error) {
        logError("{} can't be written", path);
        return false;
    }
    return true;
}

}  // namespace platform
