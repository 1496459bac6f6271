#pragma once
#include "base/data/Described.h"
#include "tables/mine/MineEnums.h"

// The war for the mines. Every server has a map of the same points; times are the server's, in seconds.

/// Of one server, as everybody sees it.
struct MineMap {
    struct Point {
        int PointId = 0;
        /// How many of its four places are held.
        int PlayerCount = 0;
        /// It lies in ruins until then.
        std::int64_t BreakRepairTm = 0;
        /// 0 while nobody there can be attacked.
        int FightState = 0;
    };
    struct Buff {
        int BuffId = 0;
        /// 1 while it helps.
        int BuffState = 0;
    };

    std::vector<Point> PointList;
    std::vector<Buff> BuffList;
};
BOOST_DESCRIBE_STRUCT(MineMap::Point, (), (PointId, PlayerCount, BreakRepairTm, FightState))
BOOST_DESCRIBE_STRUCT(MineMap::Buff, (), (BuffId, BuffState))
BOOST_DESCRIBE_STRUCT(MineMap, (), (PointList, BuffList))

/// How the player stands in it.
struct MineWarBaseInfo {
    /// The point at which the player holds a place, 0 for none.
    int OccupyPointId = 0;
    /// Since when its output has gathered, and when its store is full.
    std::int64_t ResCollectTm = 0;
    std::int64_t ResFullTm = 0;

    int AttackNum = 0;
    int AttackMaxNum = 0;
    /// When the next attack comes back.
    std::int64_t AttackRecoverTm = 0;
    /// What one more costs; 0 when no more can be bought today.
    int BuyCost = 0;
    /// The player may not attack before.
    std::int64_t NextAttackTm = 0;
    /// 1 while the player's server lies in ruins: it may attack even the poor.
    int IsDestroy = 0;
};
BOOST_DESCRIBE_STRUCT(MineWarBaseInfo, (),
                      (OccupyPointId, ResCollectTm, ResFullTm, AttackNum, AttackMaxNum, AttackRecoverTm,
                       BuyCost, NextAttackTm, IsDestroy))

struct MineWarData {
    ::MineWarBaseInfo MineWarBaseInfo;
    /// Of the player's own server.
    MineMap MineWarMapInfo;
};
BOOST_DESCRIBE_STRUCT(MineWarData, (), (MineWarBaseInfo, MineWarMapInfo))

/// Who holds the places of a point.
struct MinePointDetail {
    struct Slot {
        /// 1 to 4.
        int Index = 0;
        /// A player's card; nothing while the place is empty.
        Value PlayerBaseInfo;
        std::int64_t OccupyProtectTm = 0;
        /// Until then somebody else fights the holder.
        std::int64_t FightingTm = 0;

        bool isHeld() const { return PlayerBaseInfo.isRecord(); }
    };
    std::vector<Slot> IndexList;

    /// Null for a place that the server didn't tell of.
    const Slot* at(int index) const {
        const auto found = std::ranges::find(IndexList, index, &Slot::Index);
        return found == IndexList.end() ? nullptr : &*found;
    }
};
BOOST_DESCRIBE_STRUCT(MinePointDetail::Slot, (), (Index, PlayerBaseInfo, OccupyProtectTm, FightingTm))
BOOST_DESCRIBE_STRUCT(MinePointDetail, (), (IndexList))

/// A server whose mines can be looked at.
struct MineServer {
    int ServerId = 0;
    /// The number that players know it by.
    int SortId = 0;
    EServerMineState MineState{};
    int AttackCost = 0;
    std::int64_t ProtectTm = 0;
    /// 1 for the player's own.
    int SelfServer = 0;
};
BOOST_DESCRIBE_STRUCT(MineServer, (), (ServerId, SortId, MineState, AttackCost, ProtectTm, SelfServer))
