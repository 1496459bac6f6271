#pragma once
#include "base/data/CsvTable.h"

/// The skill points that raise a skill from a level to the next.
struct qyHeroSkillUpgradeRecord {
    int id = 0;
    int lvl = 0;
    int skillPoint = 0;
};

class qyHeroSkillUpgradeTable final
    : public KeyedTable<&qyHeroSkillUpgradeRecord::id, &qyHeroSkillUpgradeRecord::lvl> {
public:
    /// Where the table ends.
    bool isHighest(int id, int level) const { return level > 0 && !getRecord(id, level); }
    /// More than anyone has for a level without a row.
    int getHeroSkillLevelUpNeed(int id, int level) const;
    int getHeroSkillNeedPoint(int id, int from, int to) const;
};
extern qyHeroSkillUpgradeTable g_HeroSkillUpgradeTable;
