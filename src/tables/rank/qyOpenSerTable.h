#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/rank/RankEnums.h"

/// The awards go on for ever in the table, but not beyond this place.
constexpr int kLastPlaceWithAward = 50;

/// What the places from `rank` on bring in a ranking of a newly opened server.
struct qyOpenSerRecord {
    ERankType rankType{};
    int rank = 0;
    std::vector<Award> award;
};

class qyOpenSerTable final : public KeyedTable<&qyOpenSerRecord::rankType, &qyOpenSerRecord::rank> {
public:
    /// None for who isn't ranked, and for a ranking without awards.
    const std::vector<Award>& getAwardByRank(int rank, ERankType type) const {
        static const Record none;
        const Record* best = &none;
        for (const Record& bracket : records()) {
            if (bracket.rankType == type && bracket.rank <= rank && bracket.rank > best->rank)
                best = &bracket;
        }
        return best->award;
    }
};
extern qyOpenSerTable g_OpenSerTable;
