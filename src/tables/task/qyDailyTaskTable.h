#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/role/qyPlayerUpgradeTable.h"

/// A chore that can be done once a day.
struct qyDailyTaskRecord {
    int type = 0;
    int requireLevel = 0;
    /// How often it has to be done.
    int maxComplete = 0;
    /// The points towards the day's chests.
    int active = 0;
    /// Below level 15, from there on, and at the highest level.
    Columns<std::vector<Award>, 3> award;
    LocText description;
    LocText linkName;
    std::string icon;
    std::string linkUrl;

    const std::vector<Award>& awardAt(int roleLevel) const {
        constexpr int kGrownUp = 15;
        return award[roleLevel < kGrownUp ? 0 : roleLevel < MAX_ROLE_LEVEL ? 1 : 2];
    }
};
extern KeyedTable<&qyDailyTaskRecord::type> g_DailyTaskTable;
