#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/Award.h"

/// The items that a star of an awakened hero costs.
struct qyHeroAwakeUpgradeRecord {
    int awakenId = 0;
    int star = 0;
    std::vector<Award> item;
};

class qyHeroAwakeUpgradeTable final
    : public KeyedTable<qyHeroAwakeUpgradeRecord, &qyHeroAwakeUpgradeRecord::awakenId,
                        &qyHeroAwakeUpgradeRecord::star> {
    Columns<qyHeroAwakeUpgradeRecord> columns() const override;
};
inline qyHeroAwakeUpgradeTable g_HeroAwakeUpgradeTable;
