#pragma once
#include "protocol/records/BattleStatistics.h"
#include "protocol/records/PlayerInfo.h"
#include "tables/combat/CombatEnums.h"

/// A battle against another player, as the list of the last ones shows it.
struct BattleRecord {
    /// By which its statistics are asked for.
    ToldId UUID;
    EBattleType BattleType{};
    /// The stars; 0 for a defeat.
    int Result = 0;
    std::int64_t RecordTm = 0;
    PlayerInfo EnemyBaseInfo;
    std::vector<BattleStatistics::Fighter> EnemyResultList;
};
BOOST_DESCRIBE_STRUCT(BattleRecord, (), (UUID, BattleType, Result, RecordTm, EnemyBaseInfo, EnemyResultList))

/// The same in the arena's own list.
struct ArenaRecord {
    ToldId UUID;
    /// 1 for a victory.
    int Result = 0;
    int ChangeRank = 0;
    std::int64_t RecordTm = 0;
    PlayerInfo PlayerBaseInfo;
};
BOOST_DESCRIBE_STRUCT(ArenaRecord, (), (UUID, Result, ChangeRank, RecordTm, PlayerBaseInfo))
