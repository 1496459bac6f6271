#pragma once
#include <cstdint>

/// The mine war: so far, what the player has chosen to attack.
class qyMineCrossHandler {
public:
    /// The server whose mines the player looks at.
    int curServerId = 0;
    int pointId = 0;
    /// The place at that point, and who holds it.
    int fightIndex = 0;
    std::int64_t playerId = 0;
    /// What the player chose, 1 or 0, in the notice before an attack on another server.
    int IsNtf = 0;
};
