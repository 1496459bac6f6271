#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/legion/LegionEnums.h"

/// The daily welfare of a legion of that level.
struct qyLegionDailyAwardRecord {
    int level = 0;
    /// The leader's, an adviser's, a member's.
    Columns<std::vector<Award>, 3> dailyAward;

    const std::vector<Award>& awardOf(ELegionOffice office) const {
        return dailyAward.number(1 + static_cast<int>(ELegionOffice::Leader) - static_cast<int>(office));
    }
};

extern KeyedTable<&qyLegionDailyAwardRecord::level> g_LegionDailyAwardTable;
