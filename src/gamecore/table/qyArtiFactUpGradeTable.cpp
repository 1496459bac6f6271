/*
 * Gives the column order of the level rows and scans all of them for the highest level, the
 * highest phase and the start of a phase.
 */
#include "gamecore/table/qyArtiFactUpGradeTable.h"

Columns<qyArtiFactUpRecord> qyArtiFactUpGradeTable::columns() const {
    using R = qyArtiFactUpRecord;
    return {&R::lv, &R::costSelf, &R::costList, &R::phase};
}

int qyArtiFactUpGradeTable::maxLevel() const {
    int highest = 1;
    for (const auto& row : records()) highest = std::max(highest, row.lv);
    return highest;
}

int qyArtiFactUpGradeTable::maxPhase() const {
    int highest = 0;
    for (const auto& row : records()) highest = std::max(highest, row.phase);
    return highest;
}

int qyArtiFactUpGradeTable::getPhaseLevel(int phase) const {
    std::optional<int> first;
    for (const auto& row : records()) {
        // Keeps the lowest level whatever the row order: levels 12 and 10 of one phase give 10.
        if (row.phase == phase && (!first || row.lv < *first)) first = row.lv;
    }
    return first.value_or(1);
}
