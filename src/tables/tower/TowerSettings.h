#pragma once
#include "base/data/Described.h"
#include "tables/common/ScoreRates.h"

struct TowerSettings {
    ScoreRates scoreRate;
    /// By how many cards of a layer are turned.
    std::vector<int> randAwardDiamond;
};
BOOST_DESCRIBE_STRUCT(TowerSettings, (), (scoreRate, randAwardDiamond))

extern TowerSettings kPataCommonTable;

/// The diamonds for one more card of a layer, after so many are turned. The first is free.
int pataCardPrice(int layer, int turned);
