#pragma once
#include "base/data/CsvTable.h"

struct qyForceEnemy {
    int templateId = 0;
    int level = 0;
    /// The cell 1 to 9 on the enemy's grid.
    int formationIndex = 0;
    /// Scales the enemy's attributes.
    double difficult = 0;
    bool boss = false;
};

/// An enemy line-up of the campaign.
struct qyForceHeroRecord {
    int npcID = 0;
    Columns<qyForceEnemy, 5> places;

    /// The enemies, without the empty places.
    std::vector<qyForceEnemy> heroList() const;
};

extern KeyedTable<&qyForceHeroRecord::npcID> g_ForceHeroTable;
