#pragma once
#include "base/data/CsvTable.h"

/// Whom the player meets on a layer, and what beating them counts.
struct qyPataMatchBossRecord {
    int layer = 0;
    int level = 0;
    /// How hard the match is.
    double rate = 0;
    /// The score before the stars multiply it.
    int baseScore = 0;
};
extern KeyedTable<&qyPataMatchBossRecord::layer> g_PataMatchBossTable;
