/*
 * Looks up the experience for refine levels and plays added experience forward through them.
 */
#include "tables/bag/qyEquipCuilianUpgradeTable.h"

std::optional<int> qyEquipCuilianUpgradeTable::getRecordbyQuality(int level, EItemQuality quality) const {
    const auto* row = getRecord(level);
    // Green is column 0, so white comes out as -1 and is turned away below.
    const int column = static_cast<int>(quality) - static_cast<int>(EItemQuality::Green);
    if (!row || column < 0 || column >= static_cast<int>(row->exp.size())) return std::nullopt;
    return row->exp[static_cast<std::size_t>(column)];
}

qyEquipCuilianUpgradeTable::Progress qyEquipCuilianUpgradeTable::getCanUpgradeLevel(int level, int exp,
                                                                                    int addExp,
                                                                                    EItemQuality quality,
                                                                                    int maxLevel) const {
    const auto need = [&](int at) { return getRecordbyQuality(at, quality).value_or(0); };
    // The last level of the unbroken run of rows from 1; a gap in the table ends it.
    int top = 0;
    while (getRecord(top + 1)) ++top;

    Progress reached{top, need(top), need(top)};
    if (level < top) {
        // If level 1 needs 10 and level 2 needs 20, then 5 held and 12 added make 17, which leads
        // to level 2 with 7 of 20.
        int gathered = exp + addExp;
        while (level < top && gathered >= need(level)) gathered -= need(level++);
        // Experience left over at the top is dropped and the full bar stays; arriving with exactly
        // nothing left shows an empty one.
        if (level < top || gathered == 0) reached = {level, gathered, need(level)};
    }
    if (maxLevel < reached.level) return {maxLevel, need(maxLevel + 1), need(maxLevel + 1)};
    return reached;
}
