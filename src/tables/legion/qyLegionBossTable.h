#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A boss that a legion fights together.
struct qyLegionBossRecord {
    int id = 0;
    /// Its hero template.
    int teampId = 0;
    int level = 0;
    int formationIndex = 0;
    /// The factor on its attributes.
    double difficult = 0;
    bool isboss = false;
    /// For every fight; for the victory.
    std::vector<Award> combatAward, passAward;
};

extern KeyedTable<&qyLegionBossRecord::id> g_LegionBossTable;
