#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/legionwar/LegionWarEnums.h"

/// What a player can achieve in a war, in steps.
struct qyWarAchieveAwardRecord {
    int id = 0;
    /// The step before; 0 for the first.
    int preId = 0;
    EWarAchievementType type{};
    int target = 0;
    std::vector<Award> awardList;
    int donate = 0;
    LocText name, desc;
};

using qyWarAchieveAwardTable = KeyedTable<&qyWarAchieveAwardRecord::id>;
extern qyWarAchieveAwardTable g_WarAchieveAwardTable;
