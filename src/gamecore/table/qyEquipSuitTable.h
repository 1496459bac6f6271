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

extern KeyedTable<&xkEquipSuitRecord::id> g_EquipSuitTable;
