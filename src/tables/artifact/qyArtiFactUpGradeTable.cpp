/*
 * Finds where a phase begins by taking the lowest level among its rows, whatever order they are
 * in.
 */
#include "tables/artifact/qyArtiFactUpGradeTable.h"

int qyArtiFactUpGradeTable::getPhaseLevel(int phase) const {
    const List levels = having(&Record::phase, phase);
    return levels.empty() ? 1 : (*std::ranges::min_element(levels, {}, &Record::lv))->lv;
}
