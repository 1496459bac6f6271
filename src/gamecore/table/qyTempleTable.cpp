/*
 * Reads the temple's level rows and finds the highest lvl among them, 0 if there are none.
 */
#include "gamecore/table/qyTempleTable.h"

Columns<qyTempleRecord> qyTempleTable::columns() const {
    using R = qyTempleRecord;
    return {&R::lvl, &R::exp, &R::requireLvl, &R::growth, &R::skillId, &R::backSprite};
}

int qyTempleTable::maxLevel() const {
    int highest = 0;
    for (const auto& row : records()) highest = std::max(highest, row.lvl);
    return highest;
}
