#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/hero/HeroEnums.h"

/// What raising equipment from a quality costs, and how strong that quality makes it.
struct qyEquipQualityUpgradeRecord {
    int id = 0;
    EItemQuality quality{};
    std::vector<Award> item;
    /// Fragments of the piece's own kind.
    int frag = 0;
    double attrPhase = 0;
};

extern KeyedTable<&qyEquipQualityUpgradeRecord::id, &qyEquipQualityUpgradeRecord::quality>
    g_EquipQualityUpgradeTable;
