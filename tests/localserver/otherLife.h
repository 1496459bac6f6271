#pragma once
#include "tests/gamelogic/Possessions.h"

// One player lives twice from the same moment, and ends with the same things or doesn't.

/// The test sets back the clock.
inline void goBackTo(const Role& earlier, Role& role) {
    Players* const players = role.server;
    role = earlier;
    role.server = players;
}

/// What one has more than the other, or less.
inline Possessions difference(Possessions one, const Possessions& other) {
    for (const auto& [thing, count] : other) one[thing] -= count;
    std::erase_if(one, [](const auto& thing) { return thing.second == 0; });
    return one;
}
