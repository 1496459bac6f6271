#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/HeroEnums.h"

/// What one point of an attribute counts in fight value.
struct qyFvAttrRecord {
    EAttrType attr{};
    double value = 0;
};

class qyFvAttrTable final : public KeyedTable<qyFvAttrRecord, &qyFvAttrRecord::attr> {
    Columns<qyFvAttrRecord> columns() const override;
};
inline qyFvAttrTable g_FvAttrTable;
