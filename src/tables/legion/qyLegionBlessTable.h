#pragma once
#include "base/data/CsvTable.h"

/// A level of a legion's blessing.
struct qyLegionBlessRecord {
    int level = 0;
    /// The share by which an attribute grows.
    double addition = 0;
    int cost = 0;
    /// The hours that this level adds.
    int expire = 0;
    int vipLvl = 0;
};

class qyLegionBlessTable : public KeyedTable<&qyLegionBlessRecord::level> {
public:
    int getMinVipLevel() const { return getOrEmpty(1).vipLvl; }
};
extern qyLegionBlessTable g_LegionBlessTable;
