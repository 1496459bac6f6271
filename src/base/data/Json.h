#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "base/data/Value.h"

/// Reads JSON text; no value when it is malformed or nested deeper than any honest peer would.
std::optional<Value> readJson(std::string_view text);
/// Whether `readJson` could read it, which is found out sooner.
bool isJson(std::string_view text);
/// Writes JSON text. Whole numbers are written without a fraction.
std::string writeJson(const Value& value);
