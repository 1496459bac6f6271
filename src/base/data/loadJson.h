#pragma once
#include <optional>

#include "base/data/Value.h"

/// A JSON file of the game. While it can't be read, the log says why and names the line.
std::optional<Value> loadJson(const std::string& path);

/// The line on which a member of the file's own record begins; the last one where there is none.
std::ptrdiff_t lineOfMember(std::string_view json, std::string_view name);
