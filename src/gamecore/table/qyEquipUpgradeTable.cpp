/*
 * Lists the upgrade columns and looks up a cost by level and quality.
 */
#include "gamecore/table/qyEquipUpgradeTable.h"

Columns<qyEquipUpgradeRecord> qyEquipUpgradeTable::columns() const {
    using R = qyEquipUpgradeRecord;
    return {&R::lvl, &R::costValue};
}

std::optional<int> qyEquipUpgradeTable::getCost(int level, EItemQuality column) const {
    const auto* row = getRecord(level);
    // Quality 1 is place 0. Quality 0 wraps to a huge number, which the size check rejects.
    const auto place = static_cast<std::size_t>(column) - 1;
    if (!row || place >= row->costValue.size()) return std::nullopt;
    return row->costValue[place];
}
