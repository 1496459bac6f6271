/*
 * Defines a group of atlas heroes and the table that finds groups by id.
 */
#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/Award.h"

/// Heroes that belong together on the atlas map.
struct qyHeroAtlasRelationRecord {
    int id = 0;
    LocText name;
    std::vector<int> tidList;
    std::vector<Award> awardList;
    // A list without a fixed size, so check its length before indexing.
    std::vector<double> position;
};

class qyHeroAtlasRelationTable final
    : public KeyedTable<qyHeroAtlasRelationRecord, &qyHeroAtlasRelationRecord::id> {
    Columns<qyHeroAtlasRelationRecord> columns() const override;
};
inline qyHeroAtlasRelationTable g_HeroAtlasRelationTable;
