#pragma once
#include "base/data/CsvTable.h"

/// A task of a week on the king road.
struct qyKingRoadWeekTaskRecord {
    int taskId = 0;
    /// Its place in the week's list, and how likely it is to come there.
    int grid = 0;
    int star = 0;
    int weight = 0;
    LocText name;
    LocText desc;
    /// What it counts, and how much of it.
    int targetType = 0;
    int targetNum = 0;
    int expAward = 0;
};
extern KeyedTable<&qyKingRoadWeekTaskRecord::taskId> g_KingRoadWeekTaskTable;
