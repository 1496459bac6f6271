#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What the places of the world boss's ranking get, from the best down.
struct qyWorldBossRankAwardRecord {
    /// The last place of the band, which begins after the one before.
    int rank = 0;
    std::vector<Award> award;
};

class qyWorldBossRankAwardTable final : public ListTable<qyWorldBossRankAwardRecord> {
public:
    /// Nothing beyond the last band.
    const std::vector<Award>& getRankAward(int place) const {
        static const std::vector<Award> none;
        const auto band = std::ranges::lower_bound(records_, place, {}, &Record::rank);
        return band == records_.end() ? none : band->award;
    }

private:
    void afterLoad() override { std::ranges::sort(records_, {}, &Record::rank); }
};
extern qyWorldBossRankAwardTable g_WorldBossRankAwardTable;
