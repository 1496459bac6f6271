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
    const std::vector<Award>& getAwardByScore(int score) const { return getOrEmpty(score).awardList; }

private:
    void afterLoad() override { sortRecords(&Record::score); }
};
