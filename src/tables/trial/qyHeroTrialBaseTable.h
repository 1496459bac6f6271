#pragma once
#include "base/data/CsvTable.h"

/// A kind of hero trial.
struct qyHeroTrialBaseRecord {
    int trialId = 0;
    LocText name;
    LocText desc;
    // What the designers mean; the server tells what holds.
    int openTimesEveryDay = 0;
    int fightType = 0;
    int roundCount = 0;
    /// The chapter whose boss level opens it.
    int openForce = 0;
};
extern KeyedTable<&qyHeroTrialBaseRecord::trialId> g_HeroTrialBaseTable;
