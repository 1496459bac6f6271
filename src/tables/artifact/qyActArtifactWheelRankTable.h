#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What the ranking of the artifact wheel gives to a place and to those below it, down to the next row.
struct qyActArtifactWheelRankRecord {
    int rank = 0;
    std::vector<Award> rankAward;
    /// The places, "11-20".
    std::string desc;
};

/// The first place first.
class qyActArtifactWheelRankTable final : public ListTable<qyActArtifactWheelRankRecord> {
public:
    /// Nothing for a rank below 1.
    const std::vector<Award>& getRankAward(int rank) const {
        static const std::vector<Award> none;
        const auto below = std::ranges::upper_bound(records(), rank, {}, &Record::rank);
        return below == records().begin() ? none : std::prev(below)->rankAward;
    }

private:
    void afterLoad() override { std::ranges::stable_sort(records_, {}, &Record::rank); }
};
extern qyActArtifactWheelRankTable g_ActArtifactWheelRankTable;
