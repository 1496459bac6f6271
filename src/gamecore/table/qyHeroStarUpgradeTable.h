#pragma once
#include "gamebase/data/CsvTable.h"

struct qyHeroStarUpgradeRecord {
    int star = 0;
    /// Paid in soul jade, whatever the name says.
    int gold = 0;
};

class qyHeroStarUpgradeTable final
    : public KeyedTable<qyHeroStarUpgradeRecord, &qyHeroStarUpgradeRecord::star> {
    Columns<qyHeroStarUpgradeRecord> columns() const override;
};
inline qyHeroStarUpgradeTable g_HeroStarUpgradeTable;
