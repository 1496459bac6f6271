#pragma once
#include "base/data/CsvTable.h"

/// A grade of the contest between servers, and the office that comes with it.
struct qyDanGradingRecord {
    int level = 0;
    LocText name;
    /// The total score at which it begins.
    int score = 0;
    int officeId = 0;
    std::string rem;
};

class qyDanGradingTable final : public KeyedTable<&qyDanGradingRecord::level> {};
extern qyDanGradingTable g_DanGradingTable;
