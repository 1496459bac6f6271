#pragma once
#include "engine/Geometry.h"

namespace engine {

/// The mouse wheel zooms the map or scrolls the list that a finger at that place would move. Notches away
/// from the player count upwards.
void turnWheel(Vec2 world, float notches);

}  // namespace engine
