#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// An award for a total score, in the tower or on the expedition.
struct qyScoreAwardRecord {
    int score = 0;
    std::vector<Award> awardList;
};

class qyScoreAwardTable final : public KeyedTable<&qyScoreAwardRecord::score> {
public:
    /// Pages of so many steps, counted from 1, in ascending order of score.
    int getTotalPage(int size) const { return (static_cast<int>(records().size()) + size - 1) / size; }
    List getRecordsByPage(int page, int size) const {
        List found;
        const int last = std::min(page * size, static_cast<int>(records().size()));
        for (int step = (page - 1) * size; step < last; ++step)
            found.push_back(&records()[static_cast<std::size_t>(step)]);
        return found;
    }
    const std::vector<Award>& getAwardByScore(int score) const { return getOrEmpty(score).awardList; }

private:
    void afterLoad() override { sortRecords(&Record::score); }
};
