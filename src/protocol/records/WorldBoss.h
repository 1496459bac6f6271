#pragma once
#include "protocol/records/PlayerInfo.h"
#include "tables/common/Award.h"
#include "tables/world/WorldEnums.h"

/// Today's world boss, and what it is to the player.
struct WorldBoss {
    struct Boss {
        int BossId = 0;
        /// 0 while it lives.
        std::int64_t DeadTm = 0;
        double HpPercent = 100;
    };
    struct Self {
        /// The fights left, and those bought today.
        int FightCount = 0;
        int BuyCount = 0;
        /// When the next fight may begin.
        std::int64_t FightTm = 0;
        /// The damage dealt today.
        double HurtHp = 0;
        /// Whether the ranking has paid the player today.
        bool IsRanked = false;
        EWorldBossAwardState AwardState{};
        /// What waits to be taken.
        std::vector<Award> AwardList;
    };
    struct Buff {
        int BuffId = 0;
        int Count = 0;
    };
    Boss BossInfo;
    Self SelfInfo;
    /// What inspires the player's heroes.
    std::vector<Buff> BuffList;
};
BOOST_DESCRIBE_STRUCT(WorldBoss::Boss, (), (BossId, DeadTm, HpPercent))
BOOST_DESCRIBE_STRUCT(WorldBoss::Self, (),
                      (FightCount, BuyCount, FightTm, HurtHp, IsRanked, AwardState, AwardList))
BOOST_DESCRIBE_STRUCT(WorldBoss::Buff, (), (BuffId, Count))
BOOST_DESCRIBE_STRUCT(WorldBoss, (), (BossInfo, SelfInfo, BuffList))

/// Who has hurt it most, the first of them by name.
struct WorldBossRanking {
    struct Hunter {
        ::PlayerInfo PlayerInfo;
        double HurtHp = 0;
    };
    std::vector<Hunter> RankList;
    /// The player's own place, 0 for none.
    int SelfRank = 0;
    double SelfHurtHp = 0;
};
BOOST_DESCRIBE_STRUCT(WorldBossRanking::Hunter, (), (PlayerInfo, HurtHp))
BOOST_DESCRIBE_STRUCT(WorldBossRanking, (), (RankList, SelfRank, SelfHurtHp))
