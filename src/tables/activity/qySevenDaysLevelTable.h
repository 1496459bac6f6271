#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A level of the seven days' event.
struct qySevenDaysLevelRecord {
    int level = 0;
    /// For everybody, and for those who bought the event.
    std::vector<Award> awardLow;
    std::vector<Award> awardHigh;
    /// Fragments of the event's hero, on top of the high award.
    int actAward = 0;
};

class qySevenDaysLevelTable final : public KeyedTable<&qySevenDaysLevelRecord::level> {
public:
    int maxLevel() const { return highest(&Record::level); }
};
extern qySevenDaysLevelTable g_SevenDaysLevelTable;
