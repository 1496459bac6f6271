#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// A chest that the daily tasks of a day, or of a week, open.
struct qyActivenessRewardRecord {
    int id = 0;
    /// Without the chest's state and the file's ending.
    std::string icon;
    int requireActive = 0;
    std::string rewardTypeDesc;
    std::vector<Award> rewardItem;
};
using qyActivenessRewardTable = KeyedTable<&qyActivenessRewardRecord::id>;
extern qyActivenessRewardTable g_ActivenessRewardTable;
extern qyActivenessRewardTable g_ActivenessWeekRewardTable;
