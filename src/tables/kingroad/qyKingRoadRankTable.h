#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

struct qyKingRoadRankRecord {
    int rank = 0;
    std::vector<Award> rankAward;
};

class qyKingRoadRankTable final : public KeyedTable<&qyKingRoadRankRecord::rank> {
public:
    /// Who is placed below the last row gets what it brings; nobody's place brings nothing.
    const std::vector<Award>& getAwardByRank(int rank) const {
        return getOrEmpty(std::min(rank, highest(&Record::rank))).rankAward;
    }
};
extern qyKingRoadRankTable g_KingRoadRankTable;
