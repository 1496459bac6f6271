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

class qyLegionTechTable : public KeyedTable<&qyLegionTechRecord::id> {
public:
    /// What isn't in the table is open to every legion.
    int getUnlocak(ELegionTechType tech) const { return getOrEmpty(tech).unlock; }
};
extern qyLegionTechTable g_LegionTechTable;
