#pragma once
#include "testbed/Traveller.h"

/// Taps a button of the home screen's second bar, which lies behind another.
inline void tapEvent(Traveller& player, std::string_view button) {
    player.waitForControl("btnMore");
    if (!player.find(button)) player.tap("btnMore");
    player.tap(button);
}
