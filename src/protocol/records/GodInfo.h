#pragma once
#include "base/data/Described.h"

/// The player's battle treasures: one level, star and power for all of them.
struct GodInfo {
    struct Skill {
        /// The place, 1 to 9.
        int Index = 0;
        int SkillId = 0;
        /// 0 until it opens.
        int Level = 0;
        /// What failures have gathered towards a sure success.
        int Bless = 0;
    };

    /// The treasure in the line-up, 0 for none.
    int GodId = 0;
    std::vector<int> GodList;
    /// 0 while there are none yet.
    int Level = 0;
    double Exp = 0;
    int Star = 0;
    double Power = 0;
    std::vector<Skill> SkillList;
};
BOOST_DESCRIBE_STRUCT(GodInfo::Skill, (), (Index, SkillId, Level, Bless))
BOOST_DESCRIBE_STRUCT(GodInfo, (), (GodId, GodList, Level, Exp, Star, Power, SkillList))
