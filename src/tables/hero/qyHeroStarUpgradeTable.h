#pragma once
#include "base/data/CsvTable.h"

struct qyHeroStarUpgradeRecord {
    int star = 0;
    /// Paid in soul jade, whatever the name says.
    int gold = 0;
};

extern KeyedTable<&qyHeroStarUpgradeRecord::star> g_HeroStarUpgradeTable;
