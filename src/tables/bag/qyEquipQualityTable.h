#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// Composing, decomposing and exchanging equipment of a quality.
struct qyEquipQualityRecord {
    EItemQuality quality{};
    int composeFragNum = 0;
    int composeGold = 0;
    int decomposeEquip = 0;
    int decomposeEquipFrag = 0;
    int exchangeExp = 0;
    int exchangeFragExp = 0;
};

extern KeyedTable<&qyEquipQualityRecord::quality> g_EquipQualityTable;
