#pragma once
#include "gamebase/data/CsvTable.h"

/// The experience that fills a god's level, and its power there.
struct qyGodUpgradeRecord {
    int id = 0;
    std::int64_t exp = 0;
    double power = 0;
};

class qyGodUpgradeTable final : public KeyedTable<qyGodUpgradeRecord, &qyGodUpgradeRecord::id> {
    Columns<qyGodUpgradeRecord> columns() const override;
};
inline qyGodUpgradeTable g_GodUpgradeTable;
