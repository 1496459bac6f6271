/*
 * Looks up an upgrade's gold by level and quality column.
 */
#include "tables/bag/qyEquipUpgradeTable.h"

std::optional<int> qyEquipUpgradeTable::getCost(int level, EItemQuality column) const {
    const auto* row = getRecord(level);
    // A quality of 0 wraps round to the largest size and fails the same test as one past the last
    // column.
    const auto place = static_cast<std::size_t>(column) - 1;
    if (!row || place >= row->costValue.size()) return std::nullopt;
    return row->costValue[place];
}
