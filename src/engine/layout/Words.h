#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"

// How values are written in attributes.
namespace engine::layout {

std::string_view trimmed(std::string_view text);
std::vector<std::string_view> splitWords(std::string_view text, char separator = ',');
std::optional<float> readNumber(std::string_view text);
/// "#rrggbb" or "#rgb"
std::optional<Color> readColor(std::string_view text);

}  // namespace engine::layout
