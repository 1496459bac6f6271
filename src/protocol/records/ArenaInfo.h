#pragma once
#include "protocol/records/PlayerLineUp.h"

/// How a player stands in the arena.
struct ArenaInfo {
    static constexpr const char* kToldAs = "SelfArenaInfo";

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

    /// Whom the player may fight. Their place is told with the player.
    struct Opponent {
        PlayerLineUp PlayerFormationInfo;

        int rank() const { return readAs<Base>(PlayerFormationInfo.PlayerTipsInfo.told).Rank; }
    };

    Base ArenaBaseInfo;
    Combat ArenaCombatInfo;
};
BOOST_DESCRIBE_STRUCT(ArenaInfo::Base, (), (Rank, BestRank, LikeState))
BOOST_DESCRIBE_STRUCT(ArenaInfo::Opponent, (), (PlayerFormationInfo))
BOOST_DESCRIBE_STRUCT(ArenaInfo::Combat, (), (CombatCount, MaxCombatCount, ResetCount))
BOOST_DESCRIBE_STRUCT(ArenaInfo, (), (ArenaBaseInfo, ArenaCombatInfo))
