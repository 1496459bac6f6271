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
    /// What keeps its width when the skin is stretched.
    Edges edges;
    bool hasStates = false;
};

std::span<const Skin> skins();
/// Null for an unknown name.
const Skin* findSkin(std::string_view name);
/// The skin that "skin/yellow_pressed.png" belongs to; null for other pictures.
const Skin* skinOfPicture(std::string_view path);

}  // namespace engine
