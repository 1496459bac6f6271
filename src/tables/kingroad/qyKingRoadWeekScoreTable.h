#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What the king road's score can be exchanged for.
struct qyKingRoadWeekScoreRecord {
    int grid = 0;
    std::vector<Award> award;
    int score = 0;
    /// How often; 0 for any number.
    int numLimit = 0;
    /// The level that opens it.
    int unlockLv = 0;
};
extern KeyedTable<&qyKingRoadWeekScoreRecord::grid> g_KingRoadWeekScoreTable;
