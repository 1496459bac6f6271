#pragma once
#include "base/data/CsvTable.h"

/// How far before its target a look stands to strike it, in points by skill slot. Looks without a row stand
/// right before it.
struct qyStrikeOffsetRecord {
    int avatarId = 0;
    Columns<double, 5> offset;
};
extern KeyedTable<&qyStrikeOffsetRecord::avatarId> g_StrikeOffsetTable;
