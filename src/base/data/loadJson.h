#pragma once
#include <optional>

#include "base/data/Value.h"

/// A JSON file of the game. While it can't be read, the log says why and names the line.
std::optional<Value> loadJson(const std::string& path);
