#pragma once
#include <optional>
#include <string>

namespace platform {

/// The whole content of a file; nothing when it can't be read.
std::optional<std::string> readFile(const std::string& path);

}  // namespace platform
