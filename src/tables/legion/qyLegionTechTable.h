#pragma once
#include "base/data/CsvTable.h"
#include "tables/legion/LegionEnums.h"

/// A building of the legion.
struct qyLegionTechRecord {
    ELegionTechType id{};
    LocText name;
    /// The legion level that opens it.
    int unlock = 0;
    /// 0 for one without levels.
    int upgradeId = 0;
    LocText title;
};
extern KeyedTable<&qyLegionTechRecord::id> g_LegionTechTable;
