#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/SocialEnums.h"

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
