#pragma once
#include "engine/Node.h"

/// Where passing messages stand, so that they cover neither titles nor what the player looks at: below the
/// uppermost window's panel, over a whole screen between its title and its money, and in the city on the
/// street. A window that wants them elsewhere has a node "messages" there.
struct MessagePlace {
    engine::Vec2 middle;  ///< on the screen
    float width;
};
MessagePlace messagePlace();
/// Puts the middle of a message there.
void putInPlace(engine::Node& message, const MessagePlace& place = messagePlace());
/// A toast stands there.
bool isToastShown();
