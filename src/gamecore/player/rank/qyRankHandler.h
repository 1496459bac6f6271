#pragma once
#include "base/data/Value.h"

/// The rank lists, as the server last told them.
class qyRankHandler {
public:
    Value ArenaRankList;
    /// Holds the soul hall's RankList.
    Value HeroSoulRankData = Value::record();
    /// The line-up of the arena's worshipped player.
    Value arenaFormation;
};
