#pragma once
#include "engine/Node.h"

/// Where passing messages stand, one at a time and whatever lies beneath: on the screen, in the middle of its
/// upper third, where players look for them.
engine::Vec2 messagePlace();
/// The widest message, in points of the design.
inline constexpr float kWidestMessage = 1100;
/// Puts the middle of a message there.
void putInPlace(engine::Node& message);
/// A toast stands there.
bool isToastShown();
