#pragma once
#include "base/data/CsvTable.h"

/// What it takes to raise a battle treasure's skill from a level, and the chance that it works.
struct qyGodSkillUpgradeRecord {
    int skilllv = 0;
    /// The treasures' level that this skill level needs.
    int godlv = 0;
    int costitemCount = 0;
    int costgold = 0;
    double successrate = 0;
    /// The blessing that a failure adds.
    int bless = 0;
};

class qyGodSkillUpgradeTable final : public KeyedTable<&qyGodSkillUpgradeRecord::skilllv> {
public:
    int getSkillUpNeedLv(int skillLevel) const {
        const Record* row = getRecord(skillLevel);
        return row ? row->godlv : 1;
    }
};
extern qyGodSkillUpgradeTable g_GodSkillUpgradeTable;
