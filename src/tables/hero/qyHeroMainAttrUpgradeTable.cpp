/*
 * Finds training stages and how far a hero's level lets them go.
 */
#include "tables/hero/qyHeroMainAttrUpgradeTable.h"

const qyHeroMainAttrUpgradeRecord* qyHeroMainAttrUpgradeTable::getRecord(int id, int stage) const {
    return KeyedTable::getRecord(id, std::max(stage, 1));
}

int qyHeroMainAttrUpgradeTable::getMaxlvlCurrLevel(int id, int heroLevel) const {
    constexpr int kHighest = 100;
    const List stages = having(&Record::id, id);
    if (stages.empty()) return kHighest;
    int reached = 0;
    for (const auto* stage : stages) {
        if (stage->unlockLvl <= heroLevel) reached = std::max(reached, stage->lvl);
    }
    // unlockLvl is the level for leaving a stage, hence the 1 added. If stages 1 to 3 unlock at
    // 10, 20 and 40, a hero of level 30 reaches stage 3.
    return std::min(reached + 1, kHighest);
}
