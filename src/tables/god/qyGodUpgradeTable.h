#pragma once
#include "base/data/CsvTable.h"

/// The experience that fills a level of the battle treasures, and their power there.
struct qyGodUpgradeRecord {
    int id = 0;
    std::int64_t exp = 0;
    double power = 0;
};

extern KeyedTable<&qyGodUpgradeRecord::id> g_GodUpgradeTable;
