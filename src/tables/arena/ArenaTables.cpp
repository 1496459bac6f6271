/*
 * Ties the arena's tables and settings to their data and looks up awards by rank. Both lookups
 * need records sorted by rising rank, but daily bands are named by their last rank and best-rank
 * bands by their first.
 */
#include "tables/arena/ArenaSettings.h"
#include "tables/arena/qyArenaBestRankAwardTable.h"
#include "tables/arena/qyArenaDailyAwardTable.h"
#include "tables/common/DesignData.h"

TABLE(g_ArenaDailyAwardTable, "arena/arenaDailyAward");
TABLE(g_ArenaBestRankAwardTable, "arena/arenaBestRankAward");
SETTINGS(kArenaBaseTable, "arena/arenaBase");

CHECKS() {
    Rows(g_ArenaDailyAwardTable, &qyArenaDailyAwardRecord::rank)
        .needAwards([](const qyArenaDailyAwardRecord& band) { return std::vector{band.giftCard}; });
}

const qyArenaDailyAwardRecord* qyArenaDailyAwardTable::getRecord(int rank) const {
    // With bands 1 and 10, rank 5 falls into band 10. Ranks past the last band get null.
    const auto band = std::ranges::lower_bound(records_, rank, {}, &Record::rank);
    return rank < 1 || band == records_.end() ? nullptr : &*band;
}

std::vector<Award> qyArenaDailyAwardTable::getRankAwards(int rank) const {
    const Record* band = getRecord(rank);
    if (!band) return {};
    return {band->giftCard, {ECommonAwardType::Arena, 0, band->rankMoney}};
}

double qyArenaBestRankAwardTable::getBestRankAward(int oldBest, int newBest) const {
    double diamonds = 0;
    for (std::size_t next = 1; next < records_.size(); ++next) {
        const Record& band = records_[next - 1];
        // Pays for each rank climbed. With bands from 1, 10 and 50, rising from 20 to 5 pays 5
        // ranks at the first band's rate and 10 at the second's. The last record only closes the
        // band before it.
        const int from = std::max(band.rank, newBest), to = std::min(records_[next].rank, oldBest);
        diamonds += std::max(to - from, 0) * band.diamond;
    }
    return diamonds;
}
