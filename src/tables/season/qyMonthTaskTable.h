#pragma once
#include "base/data/CsvTable.h"

/// A task of the month.
struct qyMonthTaskRecord {
    int taskid = 0;
    /// Its place in its chain, from 1.
    int id = 0;
    LocText desc;
    std::string icon;
    /// What is counted, and in which way.
    std::string event;
    std::string subEvent;
    /// How much of it, and of which kind; 0 for any.
    int param1 = 0;
    int param2 = 0;
    /// Towards the month's awards.
    int score = 0;
    int showtype = 0;
    std::string linkUrl;
};
extern KeyedTable<&qyMonthTaskRecord::taskid> g_MonthTaskTable;
