#pragma once
#include "base/data/CsvTable.h"

/// A level of one of the legion's buildings.
struct qyLegionTechUpgradeRecord {
    /// The building's `upgradeId`.
    int id = 0;
    int lv = 0;
    /// What the next level needs.
    int exp = 0;
    /// How much of its benefit there is at this level: members, bosses, training places …
    int limit = 0;
    LocText desc;
};

/// Answers 0 and "" where there is no such level.
class qyLegionTechUpgradeTable
    : public KeyedTable<&qyLegionTechUpgradeRecord::id, &qyLegionTechUpgradeRecord::lv> {
public:
    int getexpByIdAndLv(int upgradeId, int level) const { return getOrEmpty(upgradeId, level).exp; }
    int getlimitByIdAndLv(int upgradeId, int level) const { return getOrEmpty(upgradeId, level).limit; }
    const std::string& getdescByIdAndLv(int upgradeId, int level) const {
        return getOrEmpty(upgradeId, level).desc;
    }
    /// The lowest level with that limit, such as the one that opens the training place of that number. Null
    /// when none has it.
    const qyLegionTechUpgradeRecord* getTechLvByTrainIdx(int upgradeId, int limit) const {
        const List levels =
            having([&](const Record& level) { return level.id == upgradeId && level.limit == limit; });
        return levels.empty() ? nullptr : levels.front();
    }
};
extern qyLegionTechUpgradeTable g_LegionTechUpgradeTable;
