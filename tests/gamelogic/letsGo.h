#pragma once
#include "testbed/LocalGame.h"
#include "testbed/Traveller.h"

/// Holds a control longer than it can go on. Whether it asked the server by itself: the answer is then there
/// when the finger lifts, and the next press counts.
inline bool letsGoByItself(Traveller& player, const LocalGame& game, std::string_view control,
                           MessageId request, double seconds = 2) {
    const std::size_t before = game.sent(request).size();
    bool wasAsked = false;
    player.waitForControl(control);
    player.afterEachFrame = [&] { wasAsked |= player.isTouching() && game.sent(request).size() > before; };
    player.hold(control, seconds);
    player.afterEachFrame = {};
    return wasAsked;
}
