/*
 * Lists the main attribute columns and derives the level cap.
 */
#include "gamecore/table/qyHeroMainAttrUpgradeTable.h"

Columns<qyHeroMainAttrUpgradeRecord> qyHeroMainAttrUpgradeTable::columns() const {
    using R = qyHeroMainAttrUpgradeRecord;
    return {&R::id,        &R::lvl,      &R::max,          &R::unlockLvl,  &R::cost,
            &R::itemRange, &R::itemCost, &R::diamondRange, &R::diamondCost};
}

// Stages below 1 read the row of stage 1.
const qyHeroMainAttrUpgradeRecord* qyHeroMainAttrUpgradeTable::getRecord(int id, int stage) const {
    return KeyedTable::getRecord(id, std::max(stage, 1));
}

// One above the highest unlocked level, up to 100. With levels 1, 2, 3 unlocking at 1, 10, 20,
// hero level 15 gives 3. An unknown id gives 100.
int qyHeroMainAttrUpgradeTable::getMaxlvlCurrLevel(int id, int heroLevel) const {
    constexpr int kHighest = 100;
    bool known = false;
    int reached = 0;
    for (const auto& row : records()) {
        if (row.id != id) continue;
        known = true;
        if (row.unlockLvl <= heroLevel) reached = std::max(reached, row.lvl);
    }
    return known ? std::min(reached + 1, kHighest) : kHighest;
}
