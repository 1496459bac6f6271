#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A buff that the tower may sell.
struct qyPataBuffBaseRecord {
    int buffId = 0;
    /// The place of the offer, 1 to 3.
    int skillIndex = 0;
    Award cost;
    int weight = 0;
    /// For how many battles it lasts.
    int times = 0;
};
extern KeyedTable<&qyPataBuffBaseRecord::buffId> g_PataBuffBaseTable;
