#pragma once
#include "base/data/Maybe.h"
#include "base/data/ToldId.h"

/// How a player stands in their legion, and what they may still do there today. Who has no legion has this
/// too.
struct LegionInfo {
    static constexpr const char* kToldAs = "LegionInfo";

    /// The fights against the legion's bosses.
    struct BossFights {
        struct Buff {
            int BuffId = 0;
        };
        int FightCount = 0;
        int FightMax = 0;
        /// Bought for the next fight.
        std::vector<Buff> BuffList;
        /// When the bosses begin anew.
        std::int64_t ResetTm = 0;

        int left() const { return std::max(FightMax - FightCount, 0); }
        bool hasBuff(int id) const { return std::ranges::count(BuffList, id, &Buff::BuffId) > 0; }
    };
    struct RedPackets {
        int SendCount = 0;
        int SendMax = 0;
        int GainCount = 0;
        int GainMax = 0;

        int leftToSend() const { return std::max(SendMax - SendCount, 0); }
        int leftToGain() const { return std::max(GainMax - GainCount, 0); }
    };

    /// 0 for a player without a legion.
    ToldId LegionId;
    std::int64_t JoinTm = 0;
    /// The seconds until they may join one.
    double LeftTm = 0;
    int DailyDonate = 0;
    int MaxDonate = 0;
    /// 0 while today's welfare waits, 1 once it is taken.
    int Welfare = -1;
    RedPackets Hongbao;
    Maybe<BossFights> LegionBoss;

    int donationsLeft() const { return std::max(MaxDonate - DailyDonate, 0); }
};
BOOST_DESCRIBE_STRUCT(LegionInfo::BossFights::Buff, (), (BuffId))
BOOST_DESCRIBE_STRUCT(LegionInfo::BossFights, (), (FightCount, FightMax, BuffList, ResetTm))
BOOST_DESCRIBE_STRUCT(LegionInfo::RedPackets, (), (SendCount, SendMax, GainCount, GainMax))
BOOST_DESCRIBE_STRUCT(LegionInfo, (),
                      (LegionId, JoinTm, LeftTm, DailyDonate, MaxDonate, Welfare, Hongbao, LegionBoss))
