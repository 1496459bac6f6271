#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// The gold that raises equipment from a level, by cost column.
struct qyEquipUpgradeRecord {
    int lvl = 0;
    /// Element 0 belongs to quality 1.
    Columns<int, 8> costValue;
};

class qyEquipUpgradeTable final : public KeyedTable<&qyEquipUpgradeRecord::lvl> {
public:
    /// Nothing for a level without a row.
    std::optional<int> getCost(int level, EItemQuality column) const;
};
extern qyEquipUpgradeTable g_EquipUpgradeTable;
