#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What a hero of a growth curve needs to leave a quality level, and how strong that level makes it.
struct qyHeroQualityUpgradeRecord {
    int id = 0;
    int quality = 0;
    int heroLvl = 0;
    int gold = 0;
    std::vector<Award> item;
    /// Multiplies the growth of the three main attributes.
    double attrPhase = 0;
};

extern KeyedTable<&qyHeroQualityUpgradeRecord::id, &qyHeroQualityUpgradeRecord::quality>
    g_HeroQualityUpgradeTable;
