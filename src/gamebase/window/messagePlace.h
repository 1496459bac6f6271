#pragma once
#include "engine/Node.h"

/// The widest message, in points of the design.
inline constexpr float kWidestMessage = 1100;
/// Passing messages stand in the middle of the screen's upper third, where players look for them, one at a
/// time. For as long as it lives, one goes as little higher or lower as it takes to cover no text. `band` is
/// what lies behind its words.
void keepInPlace(engine::Node& message, engine::Size band);
/// A toast stands there.
bool isToastShown();
