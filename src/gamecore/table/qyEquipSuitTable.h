#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/AttributeBonus.h"

/// The bonuses of wearing two, three and four pieces of a suit.
struct xkEquipSuitRecord {
    int id = 0;
    std::string name;
    std::vector<AttributeBonus> abilityTwo;
    std::vector<AttributeBonus> abilityThr;
    std::vector<AttributeBonus> abilityFour;
};

class qyEquipSuitTable final : public KeyedTable<xkEquipSuitRecord, &xkEquipSuitRecord::id> {
    Columns<xkEquipSuitRecord> columns() const override;
};
inline qyEquipSuitTable g_EquipSuitTable;
