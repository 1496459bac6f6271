/*
 * Prices skill levels in points, one step or several at once.
 */
#include "tables/hero/qyHeroSkillUpgradeTable.h"

int qyHeroSkillUpgradeTable::getHeroSkillLevelUpNeed(int id, int level) const {
    const auto* row = getRecord(id, level);
    return row ? row->skillPoint : 999999;
}

int qyHeroSkillUpgradeTable::getHeroSkillNeedPoint(int id, int from, int to) const {
    int points = 0;
    // The target level's own need isn't included: from 3 to 5 adds levels 3 and 4.
    for (int level = from; level < to; ++level) points += getHeroSkillLevelUpNeed(id, level);
    return points;
}
