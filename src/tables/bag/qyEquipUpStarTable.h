#pragma once
#include "base/data/CsvTable.h"

/// One try to raise equipment from a star.
struct qyEquipUpStarRecord {
    int lvl = 0;
    /// The chance in percent, as it is shown.
    std::string rate;
    int luckyValue = 0;
    int upStarStone = 0;
    int gold = 0;
    /// The share that this star adds to the main attribute.
    double addAttrRate = 0;
};

class qyEquipUpStarTable final : public KeyedTable<&qyEquipUpStarRecord::lvl> {
public:
    int getMaxLevel() const { return highest(&Record::lvl); }
};
extern qyEquipUpStarTable g_EquipUpStarTable;
