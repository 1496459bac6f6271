#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// The desserts that heroes of a type take, from the plainest up.
struct qyHeroSatisfyRecord {
    EHeroType heroType{};
    std::vector<int> dessertList;
};

extern KeyedTable<&qyHeroSatisfyRecord::heroType> g_HeroSatisfyTable;
