#pragma once
#include "base/data/Described.h"

/// How a player stands in the arena.
struct ArenaInfo {
    struct Base {
        /// 1 is the top; 0 before the first place.
        int Rank = 0;
        int BestRank = 0;
        /// 0 while the top player can still be worshipped today.
        int LikeState = 0;
    };
    /// Today's fights.
    struct Combat {
        int CombatCount = 0;
        int MaxCombatCount = 0;
        /// How often more of them were bought.
        int ResetCount = 0;

        int left() const { return MaxCombatCount - CombatCount; }
    };

    Base ArenaBaseInfo;
    Combat ArenaCombatInfo;
};
BOOST_DESCRIBE_STRUCT(ArenaInfo::Base, (), (Rank, BestRank, LikeState))
BOOST_DESCRIBE_STRUCT(ArenaInfo::Combat, (), (CombatCount, MaxCombatCount, ResetCount))
BOOST_DESCRIBE_STRUCT(ArenaInfo, (), (ArenaBaseInfo, ArenaCombatInfo))
