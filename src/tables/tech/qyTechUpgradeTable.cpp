/*
 * Finds what a tech's next level costs by way of the curve that its row names.
 */
#include "tables/tech/qyTechUpgradeTable.h"

#include "tables/tech/qyTechTable.h"

int qyTechUpgradeTable::getTechUpgradeCost(int techId, int level) const {
    const auto* tech = g_TechTable.getRecord(techId);
    const auto* row = tech ? getRecord(tech->upgradeId, level) : nullptr;
    // 0 also stands for an unknown tech or a level outside the curve.
    return row ? row->cost : 0;
}
