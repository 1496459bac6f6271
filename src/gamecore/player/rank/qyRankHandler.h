#pragma once
#include "base/data/Value.h"

/// The rank lists, as the server last told them.
class qyRankHandler {
public:
    Value ArenaRankList;
    /// The line-up of the arena's worshipped player.
    Value arenaFormation;
};
