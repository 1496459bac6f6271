/*
 * Works out a hero's level and remaining experience after a gain, by paying for one level after
 * another.
 */
#include "tables/hero/qyHeroUpgradeTable.h"

#include "tables/role/qyPlayerUpgradeTable.h"

qyHeroUpgradeTable::Progress qyHeroUpgradeTable::getLevelExpAfterAddExp(int level, double exp, double addExp,
                                                                        int capLevel) const {
    const auto full = [&](int at) {
        return Progress{at, getHeroUpgradeNeedExp(at), getHeroUpgradeNeedExp(at)};
    };
    const int top = maxLevel();
    // A cap from MAX_ROLE_LEVEL upwards counts as none, so that only the table's last level holds.
    const int cap = capLevel >= MAX_ROLE_LEVEL ? top : capLevel;

    if (level >= top) return full(std::min(top, cap));

    double gathered = exp + addExp;
    // If levels 1 and 2 take 100 and 200, a hero of level 1 with 250 gathered ends at level 2 with
    // 150.
    while (level < top && gathered >= getHeroUpgradeNeedExp(level))
        gathered -= getHeroUpgradeNeedExp(level++);
    // Only going past the cap fills the bar; a hero at the cap keeps partial progress until it
    // would rise again.
    if (level > cap) return full(cap);
    return level == top && gathered > 0 ? full(top) : Progress{level, gathered, getHeroUpgradeNeedExp(level)};
}
