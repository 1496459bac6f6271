#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/legion/LegionEnums.h"

// What the end of a war brings. Each table's records stand in the order of their ranks.

template <class Record>
class WarBalanceTable : public ListTable<Record> {
public:
    /// Counted from 1; null beyond the last.
    const Record* getRecord(int place) const {
        return place >= 1 && place <= std::ssize(this->records_)
                   ? &this->records_[static_cast<std::size_t>(place - 1)]
                   : nullptr;
    }
    /// The last record that begins at the rank or above it: some stand for all ranks until the next.
    const Record* forRank(int rank) const {
        const auto next = std::ranges::upper_bound(this->records_, rank, {}, &Record::rank);
        return next == this->records_.begin() ? nullptr : &*std::prev(next);
    }

private:
    void afterLoad() override { std::ranges::stable_sort(this->records_, {}, &Record::rank); }
};

/// By a player's merit among their force.
struct qyWarPlayerScoreAwardRecord {
    int rank = 0;
    /// In the force that has won, and in the other.
    std::vector<Award> awardList, failAwardList;
};
using qyWarPlayerScoreAwardTable = WarBalanceTable<qyWarPlayerScoreAwardRecord>;
extern qyWarPlayerScoreAwardTable g_WarPlayerScoreAwardTable;

/// By office: rank 1 is the force that has won, 2 the other.
struct qyWarForceWinAwardRecord {
    int rank = 0;
    /// A member's, an adviser's, the leader's.
    Columns<std::vector<Award>, 3> awardList;

    const std::vector<Award>& awardOf(ELegionOffice office) const {
        return awardList.number(static_cast<int>(office));
    }
};
using qyWarForceWinAwardTable = WarBalanceTable<qyWarForceWinAwardRecord>;
extern qyWarForceWinAwardTable g_WarForceWinAwardTable;

/// By the legion's merit among all legions.
struct qyWarLegionScoreAwardRecord {
    int rank = 0;
    std::vector<Award> awardList;
};
using qyWarLegionScoreAwardTable = WarBalanceTable<qyWarLegionScoreAwardRecord>;
extern qyWarLegionScoreAwardTable g_WarLegionScoreAwardTable;
