#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What a place in the damage ranking of a legion's boss brings.
struct qyLegionBossAwardRankRecord {
    int id = 0;
    std::vector<Award> rankAward;
};

extern KeyedTable<&qyLegionBossAwardRankRecord::id> g_LegionBossAwardRankTable;
