#pragma once
#include "base/data/CsvTable.h"

/// What it takes to open a gem hole.
struct qyEquipHoleRecord {
    int index = 0;
    /// The equipment's level.
    int lvl = 0;
    int cost = 0;
};

extern KeyedTable<&qyEquipHoleRecord::index> g_EquipHoleTable;
