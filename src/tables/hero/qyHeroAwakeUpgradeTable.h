#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// The items that a star of an awakened hero costs.
struct qyHeroAwakeUpgradeRecord {
    int awakenId = 0;
    int star = 0;
    std::vector<Award> item;
};

extern KeyedTable<&qyHeroAwakeUpgradeRecord::awakenId, &qyHeroAwakeUpgradeRecord::star>
    g_HeroAwakeUpgradeTable;
