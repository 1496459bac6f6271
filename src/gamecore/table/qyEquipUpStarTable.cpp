/*
 * Lists the columns of the star table and finds its highest level.
 */
#include "gamecore/table/qyEquipUpStarTable.h"

Columns<qyEquipUpStarRecord> qyEquipUpStarTable::columns() const {
    using R = qyEquipUpStarRecord;
    return {&R::lvl, &R::rate, &R::luckyValue, &R::upStarStone, &R::gold, &R::addAttrRate};
}

// Scans every row, so row order is irrelevant; an empty table gives 0.
int qyEquipUpStarTable::getMaxLevel() const {
    int highest = 0;
    for (const auto& star : records()) highest = std::max(highest, star.lvl);
    return highest;
}
