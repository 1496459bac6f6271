#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/AttributeBonus.h"

/// The bonuses of wearing two, three and four pieces of a suit.
struct xkEquipSuitRecord {
    int id = 0;
    std::string name;
    std::vector<AttributeBonus> abilityTwo;
    std::vector<AttributeBonus> abilityThr;
    std::vector<AttributeBonus> abilityFour;
};

extern KeyedTable<&xkEquipSuitRecord::id> g_EquipSuitTable;
