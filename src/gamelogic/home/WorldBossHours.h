#pragma once

/// When the world boss can be fought, for a player who may and while it lives.
struct WorldBossHours {
    /// Seconds from now, within today; negative once passed.
    double toStart = 0;
    double toEnd = 0;

    bool isFightOn() const { return toStart < 0 && toEnd > 0; }
    /// Both 0 on a day without the boss.
    static WorldBossHours today();
};
