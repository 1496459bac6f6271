#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A hero trial in one difficulty.
struct qyHeroTrialDegreeRecord {
    int trialId = 0;
    int difficultyId = 0;
    std::vector<Award> awardList;
    /// The enemy's last line-up.
    int formatId = 0;
};

extern KeyedTable<&qyHeroTrialDegreeRecord::trialId, &qyHeroTrialDegreeRecord::difficultyId>
    g_HeroTrialDegreeTable;
