/*
 * Works out how far experience carries a hero, with one row per level giving what that level
 * takes. getLevelExpAfterAddExp spends the experience level by level through getHeroUpgradeNeedExp
 * and stops at the table's top or the caller's cap.
 */
#include "gamecore/table/qyHeroUpgradeTable.h"

#include "gamecore/table/qyPlayerUpgradeTable.h"

Columns<qyHeroUpgradeRecord> qyHeroUpgradeTable::columns() const {
    using R = qyHeroUpgradeRecord;
    return {&R::lvl, &R::exp};
}

// Looks for the highest lvl instead of counting rows, so neither gaps nor row order matter. An
// empty table gives 0.
int qyHeroUpgradeTable::maxLevel() const {
    int highest = 0;
    for (const auto& row : records()) highest = std::max(highest, row.lvl);
    return highest;
}

double qyHeroUpgradeTable::getHeroUpgradeNeedExp(int level) const {
    const auto* row = getRecord(level);
    return row ? row->exp : 0;
}

// If level 1 takes 100 and level 2 takes 200, a hero at level 1 with 80 who gains 150 has 230,
// pays 100 and ends at level 2 with 130 of 200. With a cap of 1 the answer is level 1 with 100 of
// 100, and the rest is dropped.
qyHeroUpgradeTable::Progress qyHeroUpgradeTable::getLevelExpAfterAddExp(int level, double exp, double addExp,
                                                                        int capLevel) const {
    // A full bar: the experience shown equals what the level takes.
    const auto full = [&](int at) {
        return Progress{at, getHeroUpgradeNeedExp(at), getHeroUpgradeNeedExp(at)};
    };
    const int top = maxLevel();
    // A cap at or above MAX_ROLE_LEVEL stands for no cap, so the table's own top takes over.
    const int cap = capLevel >= MAX_ROLE_LEVEL ? top : capLevel;

    if (level >= top) return full(std::min(top, cap));

    double gathered = exp + addExp;
    // The postfix increment charges for the level being left, not for the one reached. A level
    // without a row costs 0 and is passed over.
    while (level < top && gathered >= getHeroUpgradeNeedExp(level))
        gathered -= getHeroUpgradeNeedExp(level++);
    if (level > cap) return full(cap);
    // Reaching the top with experience to spare shows a full bar, since no further level can take
    // the rest.
    return level == top && gathered > 0 ? full(top) : Progress{level, gathered, getHeroUpgradeNeedExp(level)};
}
