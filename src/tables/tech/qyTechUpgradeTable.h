#pragma once
#include "base/data/CsvTable.h"

/// The food that raises a tech of a cost curve from a level to the next.
struct qyTechUpgradeRecord {
    int upgradeId = 0;
    int lvl = 0;
    int cost = 0;
};

class qyTechUpgradeTable final
    : public KeyedTable<&qyTechUpgradeRecord::upgradeId, &qyTechUpgradeRecord::lvl> {
public:
    int getTechUpgradeCost(int techId, int level) const;
};
extern qyTechUpgradeTable g_TechUpgradeTable;
