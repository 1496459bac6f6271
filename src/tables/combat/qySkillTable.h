#pragma once
#include "base/data/CsvTable.h"

/// A skill that gives bonuses outside of battles. No such table is shipped, and no feature reads one yet; the
/// skills of fighters are in `qyHeroSkillTable`.
struct qySkillRecord {
    int id = 0;
    std::string icon;
    std::string name;
    double skillType = 0;
    double affectRange = 0;
    double unlockLevel = 0;
    double expBonus = 0;
    double basePowerBonus = 0;
    double equipmentPowerBonus = 0;
    double reduceEquipBrokeChance = 0;
    double findMoreGold = 0;
    double lootCountBonus = 0;
    double survivalChanceBonus = 0;
    double reduceReviveTime = 0;
    double reduceResttime = 0;
    double reduceMissionTime = 0;
    std::string desc;
};

class qySkillTable final : public KeyedTable<&qySkillRecord::id> {
public:
    struct LevelDesc {
        /// The same at every level; "" for an unknown skill.
        std::string description;
        /// "" at the highest level.
        std::string level;
    };
    LevelDesc getHeroSkillLevelDesc(int skillId, int level) const;
};
