#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What so many points of the month's tasks bring.
struct qyMonthTaskAwardRecord {
    int score = 0;
    /// In odd months, and in even ones.
    Columns<std::vector<Award>, 2> awardList;

    const std::vector<Award>& awardIn(int month) const { return awardList[month % 2 == 1 ? 0 : 1]; }
};

/// Its records stand in the order of their scores.
class qyMonthTaskAwardTable final : public KeyedTable<&qyMonthTaskAwardRecord::score> {
public:
    const std::vector<Award>& getAwardList(int score, int month) const {
        return getOrEmpty(score).awardIn(month);
    }

private:
    void afterLoad() override { sortRecords(&Record::score); }
};
extern qyMonthTaskAwardTable g_MonthTaskAwardTable;
