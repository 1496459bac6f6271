/*
 * A row, found by id and lvl together, holds a price in fragments and what it adds to five
 * attributes.
 */
#pragma once
#include "base/data/CsvTable.h"

/// Flat additions bought with hero fragments.
struct qyHeroExtraAttrUpgradeRecord {
    int id = 0;
    int lvl = 0;
    int costFrag = 0;
    int addHp = 0;
    int addPhysicAttack = 0;
    int addPhysicDefend = 0;
    int addMagicAttack = 0;
    int addMagicDefend = 0;
};

extern KeyedTable<&qyHeroExtraAttrUpgradeRecord::id, &qyHeroExtraAttrUpgradeRecord::lvl>
    g_HeroExtraAttrUpgradeTable;
