#pragma once
#include "base/data/CsvTable.h"

/// A cell of the world map. Places cover several of them.
struct qyWorldGridRecord {
    int id = 0;
    std::vector<int> pos;
};

extern KeyedTable<&qyWorldGridRecord::id> g_WorldGridTable;
