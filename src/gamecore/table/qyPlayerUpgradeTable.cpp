/*
 * Gives the experience a player level takes and the tili it awards, both 0 for a level without a
 * row.
 */
#include "gamecore/table/qyPlayerUpgradeTable.h"

Columns<qyPlayerUpgradeRecord> qyPlayerUpgradeTable::columns() const {
    using R = qyPlayerUpgradeRecord;
    return {&R::lvl, &R::exp, &R::tili};
}

// The row count equals the highest level as long as levels run from 1 without gaps: rows 1, 2 and
// 3 give 3.
int qyPlayerUpgradeTable::maxLevel() const { return static_cast<int>(records().size()); }

int qyPlayerUpgradeTable::getExpNeed(int level) const {
    const auto* row = getRecord(level);
    return row ? row->exp : 0;
}

int qyPlayerUpgradeTable::getLevelAward(int level) const {
    const auto* row = getRecord(level);
    return row ? row->tili : 0;
}
