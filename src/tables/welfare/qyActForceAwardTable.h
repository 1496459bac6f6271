#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// The award for clearing a chapter.
struct qyActForceAwardRecord {
    int fid = 0;
    std::vector<Award> awardList;
};
extern KeyedTable<&qyActForceAwardRecord::fid> g_ActForceAwardTable;
