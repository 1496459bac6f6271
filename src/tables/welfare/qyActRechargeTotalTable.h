#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// The award for having bought so much in all.
struct qyActRechargeTotalRecord {
    int target = 0;
    std::vector<Award> awardList;
    /// 1: listed only once the one before it is taken.
    int showType = 0;
};
extern KeyedTable<&qyActRechargeTotalRecord::target> g_ActRechargeTotalTable;
