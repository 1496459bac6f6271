#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace platform {

/// The folder that holds `config` and `ui`, with a slash at its end; "" for the one in which the program was
/// started. The setting GAME_FOLDER of the environment comes first, then that one, then those above the
/// program.
const std::string& gameFolder();
/// Where a path below `config` or `ui` lies; any other path stays as it is.
std::string inGameFolder(const std::string& path);

/// The whole content of a file, found `inGameFolder`; nothing when it can't be read.
std::optional<std::string> readFile(const std::string& path);

/// Replaces a file whole or, when that fails, not at all. Missing folders are made.
bool writeFile(const std::string& path, std::string_view content);

}  // namespace platform
