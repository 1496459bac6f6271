#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/HeroEnums.h"

/// A hero's three entourage slots: the attribute each feeds, the level that opens it and the share of the
/// serving hero's fight value that it gives.
struct qyHeroServantRecord {
    int id = 0;
    std::array<EAttrType, 3> attrType{};
    std::array<int, 3> attrLevel{};
    std::array<double, 3> percent{};
    /// A hero that serves better than others, 0 for none.
    std::array<int, 3> heroId{};
    std::array<double, 3> specialPercent{};
};

class qyHeroServantTable final : public KeyedTable<qyHeroServantRecord, &qyHeroServantRecord::id> {
    Columns<qyHeroServantRecord> columns() const override;
};
inline qyHeroServantTable g_HeroServantTable;
