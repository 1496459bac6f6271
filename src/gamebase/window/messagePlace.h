#pragma once
#include "engine/Node.h"

/// The widest message, in points of the design.
inline constexpr float kWidestMessage = 1100;
/// Passing messages stand in one place, in the middle of the screen's upper third, where players look for
/// them: one at a time, and on a band ("skin/toast") that hides whatever lies beneath their words.
void putInPlace(engine::Node& message);
/// A toast stands there.
bool isToastShown();
