#pragma once
#include <span>
#include <string_view>

#include "engine/Geometry.h"

// The pictures that panels, buttons and rows are stretched from. They lie at "skin/<name>.png"; buttons also
// have "skin/<name>_pressed.png", "_disabled.png" and "_selected.png".
namespace engine {

struct Skin {
    std::string_view name;
    Size size;
    /// The edges that keep their width when the skin is stretched.
    float left, right, top, bottom;
    bool hasStates = false;
};

std::span<const Skin> skins();
/// Null for an unknown name.
const Skin* findSkin(std::string_view name);

}  // namespace engine
