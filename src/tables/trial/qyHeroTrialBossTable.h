#pragma once
#include "base/data/CsvTable.h"

/// An enemy line-up of a hero trial.
struct qyHeroTrialBossRecord {
    struct Monster {
        /// A hero template, 0 for an empty place.
        int monsterId = 0;
        int position = 0;
        bool isBoss = false;
        int level = 0;
        /// Multiplies its attributes.
        double difficulty = 0;
    };
    int formatId = 0;
    Columns<Monster, 5> monsterList;
};

class qyHeroTrialBossTable final : public KeyedTable<&qyHeroTrialBossRecord::formatId> {
public:
    /// 0 for a line-up without one.
    int getBossId(int formatId) const;
};
extern qyHeroTrialBossTable g_HeroTrialBossTable;
