#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace platform {

/// The whole content of a file; nothing when it can't be read.
std::optional<std::string> readFile(const std::string& path);

/// Replaces a file whole or, when that fails, not at all. Missing folders are made.
bool writeFile(const std::string& path, std::string_view content);

}  // namespace platform
