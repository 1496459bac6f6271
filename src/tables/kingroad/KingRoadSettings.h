#pragma once
#include "base/data/Described.h"

/// The king road.
struct KingRoadSettings {
    /// Levels for diamonds, up to `limit` times; 0 for any number.
    struct LevelOffer {
        int level = 0, price = 0, limit = 0;
    };
    /// Of the player, to be let in.
    int levelLimit = 0;
    /// The experience of a level.
    int levelExp = 1;
    /// The king's track: what it is sold as, and its hero.
    int goodsId = 0, heroId = 0;
    /// What a task's star counts towards the exchanges.
    int score = 0;
    int weekTaskNumMax = 0, weekTaskRefreshPrice = 0;
    std::vector<LevelOffer> buyLevel;
};
BOOST_DESCRIBE_STRUCT(KingRoadSettings::LevelOffer, (), (level, price, limit))
BOOST_DESCRIBE_STRUCT(KingRoadSettings, (),
                      (levelLimit, levelExp, goodsId, heroId, score, weekTaskNumMax, weekTaskRefreshPrice,
                       buyLevel))

extern KingRoadSettings m_kKingRoadBaseTable;
