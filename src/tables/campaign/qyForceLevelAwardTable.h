#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

struct qyForceDrop {
    ECommonAwardType awardType{};
    int awardId = 0;
    int awardCount = 0;
    /// 1 for always.
    double dropRate = 0;
};

/// The drops of a campaign level. The server decides what falls.
struct qyForceLevelAwardRecord {
    int awardID = 0;
    Columns<qyForceDrop, 5> places;

    /// The drops, without the empty places.
    std::vector<qyForceDrop> awardList() const;
};

extern KeyedTable<&qyForceLevelAwardRecord::awardID> g_ForceLevelAwardTable;
