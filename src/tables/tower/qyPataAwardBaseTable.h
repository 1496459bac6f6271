#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What beating a layer's opponent gives.
struct qyPataAwardBaseRecord {
    int layer = 0;
    std::vector<Award> baseAwardList;
};
extern KeyedTable<&qyPataAwardBaseRecord::layer> g_PataAwardBaseTable;
