#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A hero trial in one difficulty.
struct qyHeroTrialDegreeRecord {
    int trialId = 0;
    int difficultyId = 0;
    std::string desc;
    /// The player's level from which it can be entered.
    int openLevel = 0;
    std::vector<Award> awardList;
    /// The enemy's line-ups, one wave after the other.
    OneOrMore formatId;

    /// The one with the boss; 0 for none.
    int lastFormatId() const { return formatId.empty() ? 0 : formatId.back(); }
};

extern KeyedTable<&qyHeroTrialDegreeRecord::trialId, &qyHeroTrialDegreeRecord::difficultyId>
    g_HeroTrialDegreeTable;
