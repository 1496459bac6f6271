#pragma once
#include "base/data/CsvTable.h"

/// A boss that a legion fights together.
struct qyLegionBossRecord {
    int id = 0;
    /// Its hero template.
    int teampId = 0;
};

extern KeyedTable<&qyLegionBossRecord::id> g_LegionBossTable;
