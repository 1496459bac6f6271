#pragma once
#include "base/data/ToldId.h"
#include "protocol/records/GodInfo.h"
#include "protocol/records/HeroEntry.h"

/// All that the server says of a battle: who fights, and by which dice.
struct BattleInfo {
    struct Player {
        ToldId PlayerId;
        std::string RoleName;
        int Level = 0;
        double FV = 0;
        int VipLevel = 0;
        int HeadId = 0;
        int HeadBorderId = 0;
        int OfficeQuality = 0;
    };

    struct HeroBase : HeroEntry::Base {
        /// The cell of the grid, 1 to 9.
        int Index = 0;
        int Boss = 0;
    };
    struct Hero {
        HeroBase HeroBaseInfo;
        /// Without them the hero is as strong as its row and level make it.
        std::vector<AttributeValue> HeroAttr;
        /// Without it every skill has level 1.
        std::vector<HeroEntry::Skill> SkillList;
    };
    /// The treasure that a side brings along.
    struct God {
        int GodId = 0;
        int Level = 0;
        int Star = 0;
        double Energy = 0;
        double Power = 0;
        double FV = 0;
        std::vector<GodInfo::Skill> SkillList;
        /// Divides the power.
        double Factor = 1;
    };
    struct Tech {
        int Level = 0;
    };

    struct Wave {
        std::vector<Hero> HeroList;
        /// Buffs that every unit of the wave brings along.
        std::vector<int> BuffList;
        /// The same with parameters of their own: [buff, parameter 1, parameter 2].
        std::vector<std::vector<double>> ParamsBuffList;
        Value BattleAttrList;
        /// Divides the attributes and buff parameters of the wave.
        double Factor = 1;
        God BattleGod;
        Tech TechDetail;
    };

    std::vector<Player> SelfBaseInfo;
    std::vector<Player> EnemyBaseInfo;
    std::vector<Wave> SelfFormation;
    std::vector<Wave> EnemyFormation;
    int MaxRound = 20;
    std::int64_t RandomSeed = 0;
    std::string Sign;
};

BOOST_DESCRIBE_STRUCT(BattleInfo::Player, (),
                      (PlayerId, RoleName, Level, FV, VipLevel, HeadId, HeadBorderId, OfficeQuality))
BOOST_DESCRIBE_STRUCT(BattleInfo::HeroBase, (HeroEntry::Base), (Index, Boss))
BOOST_DESCRIBE_STRUCT(BattleInfo::Hero, (), (HeroBaseInfo, HeroAttr, SkillList))
BOOST_DESCRIBE_STRUCT(BattleInfo::God, (), (GodId, Level, Star, Energy, Power, FV, SkillList, Factor))
BOOST_DESCRIBE_STRUCT(BattleInfo::Tech, (), (Level))
BOOST_DESCRIBE_STRUCT(BattleInfo::Wave, (),
                      (HeroList, BuffList, ParamsBuffList, BattleAttrList, Factor, BattleGod, TechDetail))
BOOST_DESCRIBE_STRUCT(BattleInfo, (),
                      (SelfBaseInfo, EnemyBaseInfo, SelfFormation, EnemyFormation, MaxRound, RandomSeed,
                       Sign))
