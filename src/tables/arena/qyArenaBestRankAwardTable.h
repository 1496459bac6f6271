#pragma once
#include "base/data/CsvTable.h"

/// What every place is worth that a player reaches for the first time.
struct qyArenaBestRankAwardRecord {
    /// The first place of the band, which ends before the next one.
    int rank = 0;
    double diamond = 0;
};

/// The last row only ends the band before it.
class qyArenaBestRankAwardTable final : public ListTable<qyArenaBestRankAwardRecord> {
public:
    /// The diamonds for all the places between two best ranks; 0 when the new one is no better.
    double getBestRankAward(int oldBest, int newBest) const;

private:
    void afterLoad() override { std::ranges::sort(records_, {}, &Record::rank); }
};
extern qyArenaBestRankAwardTable g_ArenaBestRankAwardTable;
