#pragma once
#include "base/data/CsvTable.h"

/// An enemy line-up of a hero trial.
struct qyHeroTrialBossRecord {
    struct Monster {
        /// A hero template, 0 for an empty place.
        int monsterId = 0;
        int position = 0;
    };
    int formatId = 0;
    Columns<Monster, 5> monsterList;
};

extern KeyedTable<&qyHeroTrialBossRecord::formatId> g_HeroTrialBossTable;
