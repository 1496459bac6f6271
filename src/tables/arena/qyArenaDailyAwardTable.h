#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// What the daily settlement gives to the places of a band.
struct qyArenaDailyAwardRecord {
    /// The last place of the band, which begins after the one before.
    int rank = 0;
    Award giftCard;
    int rankMoney = 0;
    /// The band in words, "11—20".
    std::string desc;
};

class qyArenaDailyAwardTable final : public ListTable<qyArenaDailyAwardRecord> {
public:
    /// Null for a place that is too low to get anything, and for none.
    const Record* getRecord(int rank) const;
    std::vector<Award> getRankAwards(int rank) const;

private:
    void afterLoad() override { std::ranges::sort(records_, {}, &Record::rank); }
};
extern qyArenaDailyAwardTable g_ArenaDailyAwardTable;
