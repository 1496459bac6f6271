/*
 * Reads a building's figures from the tables by its upgrade id and present level, so that a Tech
 * itself keeps only level and experience.
 */
#include "protocol/records/LegionDetail.h"

#include "tables/legion/qyLegionTechTable.h"
#include "tables/legion/qyLegionTechUpgradeTable.h"

namespace {

int upgradesOf(ELegionTechType tech) { return g_LegionTechTable.getOrEmpty(tech).upgradeId; }

}  // namespace

int LegionDetail::Tech::limit() const {
    return g_LegionTechUpgradeTable.getlimitByIdAndLv(upgradesOf(LegionTechId), Level);
}

int LegionDetail::Tech::expNeeded() const {
    return g_LegionTechUpgradeTable.getexpByIdAndLv(upgradesOf(LegionTechId), Level);
}

bool LegionDetail::Tech::isHighest() const {
    // No row for the next level means that this one is the last.
    return !g_LegionTechUpgradeTable.getRecord(upgradesOf(LegionTechId), Level + 1);
}
