#pragma once
#include <optional>
#include <string>

#include "engine/Geometry.h"

namespace art {

struct StandInName {
    std::string name;
    bool isFemale = false;
    std::optional<engine::Color> tint{};  ///< of the country or quality
};
/// Tells stand-in art what a picture or skeleton stands for, which the data tables know:
/// "image/icon/hero/1.jpg" is Caocao of Wei. Matters only before the picture is first drawn.
void nameStandIn(std::string_view path, StandInName name);

}  // namespace art
