#pragma once
#include "base/data/CsvTable.h"

/// What a star of the battle treasures costs to rise from, and its factor on their power.
struct qyGodStarRecord {
    int id = 0;
    int costitemCount = 0;
    int costgold = 0;
    double power = 0;
};

extern KeyedTable<&qyGodStarRecord::id> g_GodStarTable;
