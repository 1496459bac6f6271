#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// The offer of a day in the newcomers' first event.
struct qyNewerDiscountRecord {
    /// The day.
    int id = 0;
    std::vector<Award> award;
    /// The price that is struck through, and the one that is paid.
    int showDiamond = 0;
    int saleDiamond = 0;
};
extern KeyedTable<&qyNewerDiscountRecord::id> g_NewerDiscountTable;
