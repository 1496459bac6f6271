#pragma once
#include "engine/Node.h"

/// The widest message, in points of the design.
inline constexpr float kWidestMessage = 1100;
/// Passing messages stand at the screen's upper edge, between the title and the money, one at a time. Where
/// words or buttons stand there, they go as little aside or down as it takes to cover none, or the fewest.
/// A band ("skin/toast") hides what lies beneath their words, and is no higher than these.
void putInPlace(engine::Node& message);
/// A toast stands there.
bool isToastShown();
