#pragma once
#include "base/data/Described.h"

/// How often a player has bought things for diamonds today.
struct ExchangeInfo {
    static constexpr const char* kToldAs = "ExchangeInfo";

    int GoldCount = 0, FoodCount = 0, TiliCount = 0, SkillBookCount = 0, GemOpenHoleCount = 0,
        DollsMoneyCount = 0, SweepCount = 0;
};
BOOST_DESCRIBE_STRUCT(ExchangeInfo, (),
                      (GoldCount, FoodCount, TiliCount, SkillBookCount, GemOpenHoleCount, DollsMoneyCount,
                       SweepCount))
