#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// The gift for reaching a player level.
struct qyActCrazyUpgradeRecord {
    int level = 0;
    std::vector<Award> AwardList;
    /// The first twenty players get it twice.
    bool rank100 = false;
};
extern KeyedTable<&qyActCrazyUpgradeRecord::level> g_ActCrazyUpgradeTable;
