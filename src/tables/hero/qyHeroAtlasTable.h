#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A hero's portrait on the atlas map.
struct qyHeroAtlasRecord {
    int id = 0;
    int tid = 0;
    std::vector<Award> awardList;
    double iconScale = 0;
    /// x and y on the map.
    std::vector<double> position;
};

class qyHeroAtlasTable final : public KeyedTable<&qyHeroAtlasRecord::id> {
public:
    const Record* getRecordByHero(int heroId) const { return first(&Record::tid, heroId); }
};
extern qyHeroAtlasTable g_HeroAtlasTable;
