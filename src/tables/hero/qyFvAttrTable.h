#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// What one point of an attribute counts in fight value.
struct qyFvAttrRecord {
    EAttrType attr{};
    double value = 0;
};

extern KeyedTable<&qyFvAttrRecord::attr> g_FvAttrTable;
