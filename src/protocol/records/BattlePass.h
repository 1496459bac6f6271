#pragma once
#include "base/data/Described.h"

/// How far a player has come on a track of the battle pass.
struct BattlePassTrack {
    /// What the player has done for it.
    std::int64_t Reach = 0;
    /// The highest step whose low award was taken.
    int LowAward = 0;
    /// The same of the high awards, and whether the player may take those. Servers may leave out both.
    Value HighAward, Bought;
};
BOOST_DESCRIBE_STRUCT(BattlePassTrack, (), (Reach, LowAward, HighAward, Bought))
