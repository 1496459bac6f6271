#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

struct qyKingRoadRankRecord {
    int rank = 0;
    std::vector<Award> rankAward;
};

class qyKingRoadRankTable final : public KeyedTable<&qyKingRoadRankRecord::rank> {
public:
    /// A row holds for every place down to the next one, the last for all below it; 0 is nobody's place.
    const std::vector<Award>& getAwardByRank(int rank) const {
        static const Record none;
        const Record* best = &none;
        for (const Record& row : records()) {
            if (row.rank <= rank && row.rank > best->rank) best = &row;
        }
        return best->rankAward;
    }
};
extern qyKingRoadRankTable g_KingRoadRankTable;
