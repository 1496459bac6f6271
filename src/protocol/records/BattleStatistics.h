#pragma once
#include "protocol/records/BattleInfo.h"

/// What the heroes of a battle did, as the server stores it: the `ResultInfo` of a battle's record.
struct BattleStatistics {
    struct Fighter {
        HeroEntry::Base HeroBaseInfo;
        double Damage = 0;
        double Behit = 0;
        double Cure = 0;
        int IsBest = 0;
        int IsDead = 0;
    };

    /// The stars; 0 for a defeat.
    int Result = 0;
    BattleInfo::Player SelfBaseInfo;
    BattleInfo::Player EnemyBaseInfo;
    std::vector<Fighter> SelfResultList;
    std::vector<Fighter> EnemyResultList;
};

BOOST_DESCRIBE_STRUCT(BattleStatistics::Fighter, (), (HeroBaseInfo, Damage, Behit, Cure, IsBest, IsDead))
BOOST_DESCRIBE_STRUCT(BattleStatistics, (),
                      (Result, SelfBaseInfo, EnemyBaseInfo, SelfResultList, EnemyResultList))
