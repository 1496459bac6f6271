#pragma once
#include "base/data/CsvTable.h"

/// A task of the seven days.
struct qySevenDaysTaskRecord {
    int taskid = 0;
    LocText desc;
    /// From which it can be done, 1 to 6.
    int day = 0;
    /// What is counted, and in which way.
    std::string event;
    std::string subEvent;
    /// How much of it, and of which kind; 0 for any.
    int param1 = 0;
    int param2 = 0;
    int exp = 0;
    int show = 0;
    int sort = 0;
    std::string link;
};
extern KeyedTable<&qySevenDaysTaskRecord::taskid> g_SevenDaysTaskTable;
