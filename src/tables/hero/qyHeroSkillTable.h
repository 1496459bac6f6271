#pragma once
#include "base/data/CsvTable.h"

/// A skill. Its id is its unit's template id times ten plus its slot.
struct qyHeroSkillRecord {
    int id = 0;
    LocText name;
    LocText descBase;
    /// A format with one "%d" for the skill's value, and a stretch in square brackets to stand out.
    LocText descLevel;
    std::string icon;
    int upgradeId = 0;
    /// Effects: on the caster at the start and at the attack, the missile, on those hit, at the target's
    /// place.
    int riseEffectId = 0;
    int riseAttackEffectId = 0;
    int flyEffectId = 0;
    int hitEffectId = 0;
    int targetEffectId = 0;
    double skillBase = 0;
    double skillGrowth = 0;
    double fvBase = 0;
    double fvGrowth = 0;

    /// The flat value that the skill adds at that level. It steps up every five levels.
    double valueAt(int level) const;
};

class qyHeroSkillTable final : public KeyedTable<&qyHeroSkillRecord::id> {
public:
    /// A skill in words, for rich labels.
    struct Label {
        std::string description;
        std::string level;
        /// "" for a skill that isn't open yet.
        std::string nextLevel;
    };
    static Label getSkillLabel(int level, const qyHeroSkillRecord& skill);
};
extern qyHeroSkillTable g_HeroSkillTable;
