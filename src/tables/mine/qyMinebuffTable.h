#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"
#include "tables/mine/MineEnums.h"

/// An altar at the end of a row or column of mines.
struct qyMinebuffRecord {
    int id = 0;
    LocText name;
    EMineLine actCondition{};
    /// The number of that row or column, -2 to 2.
    int actValue = 0;
    /// What it raises, by that share.
    EAttrType buffAttrType{};
    double buffAddition = 0;
};
using qyMinebuffTable = KeyedTable<&qyMinebuffRecord::id>;
extern qyMinebuffTable g_MinebuffTable;
