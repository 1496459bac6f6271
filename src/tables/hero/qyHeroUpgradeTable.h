#pragma once
#include "base/data/CsvTable.h"

/// The experience that a hero level takes.
struct qyHeroUpgradeRecord {
    int lvl = 0;
    double exp = 0;
};

class qyHeroUpgradeTable final : public KeyedTable<&qyHeroUpgradeRecord::lvl> {
public:
    int maxLevel() const { return highest(&Record::lvl); }
    double getHeroUpgradeNeedExp(int level) const { return getOrEmpty(level).exp; }

    struct Progress {
        int level = 0;
        double exp = 0;
        /// What the level takes as a whole.
        double levelExp = 0;

        bool operator==(const Progress&) const = default;
    };
    /// Where a hero stands after more experience, held at or below the cap.
    Progress getLevelExpAfterAddExp(int level, double exp, double addExp, int capLevel) const;
};
extern qyHeroUpgradeTable g_HeroUpgradeTable;
