#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A step on a track of the battle pass.
struct qyZhanlingRecord {
    int score = 0;
    /// For everybody, and for those who bought the track.
    std::vector<Award> lowAward;
    std::vector<Award> highAward;
};

using qyZhanlingTable = KeyedTable<&qyZhanlingRecord::score>;
extern qyZhanlingTable g_ZhanlingBarMoneyTable;
extern qyZhanlingTable g_ZhanlingGoldTable;
extern qyZhanlingTable g_ZhanlingHeroUpgradeTable;
extern qyZhanlingTable g_ZhanlingHeroXilianTable;

/// The steps of a track by its key in the settings; none for an unknown one.
const qyZhanlingTable& battlePassSteps(std::string_view track);
