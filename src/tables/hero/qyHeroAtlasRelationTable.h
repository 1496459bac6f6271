#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// Heroes that belong together on the atlas map.
struct qyHeroAtlasRelationRecord {
    int id = 0;
    LocText name;
    std::vector<int> tidList;
    std::vector<Award> awardList;
    std::vector<double> position;
};

extern KeyedTable<&qyHeroAtlasRelationRecord::id> g_HeroAtlasRelationTable;
