#pragma once
#include "gamebase/data/CsvTable.h"

/// The experience that a hero level takes.
struct qyHeroUpgradeRecord {
    int lvl = 0;
    double exp = 0;
};

class qyHeroUpgradeTable final : public KeyedTable<qyHeroUpgradeRecord, &qyHeroUpgradeRecord::lvl> {
public:
    int maxLevel() const;
    double getHeroUpgradeNeedExp(int level) const;

    struct Progress {
        int level = 0;
        double exp = 0;
        /// What the level takes as a whole.
        double levelExp = 0;

        bool operator==(const Progress&) const = default;
    };
    /// Where a hero stands after more experience, held at or below the cap.
    Progress getLevelExpAfterAddExp(int level, double exp, double addExp, int capLevel) const;

private:
    Columns<qyHeroUpgradeRecord> columns() const override;
};
inline qyHeroUpgradeTable g_HeroUpgradeTable;
