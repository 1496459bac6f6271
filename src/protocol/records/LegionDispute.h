#pragma once
#include "base/data/Maybe.h"
#include "base/util/Durations.h"
#include "protocol/records/PlayerInfo.h"

// The dispute between legions: the server matches them, and members of both fight for prestige. Times are the
// server's, in seconds.

/// From when on somebody may fight for a legion that they joined then.
constexpr std::int64_t firstDispute(std::int64_t joined) { return joined + 2 * kDay; }

/// The player's attacks, and the present period of fights.
struct LegionDisputeBaseInfo {
    static constexpr const char* kToldAs = "LegionDisputeBaseInfo";

    int AttackNum = 0;
    /// The troops rest until then.
    std::int64_t AttackNextTm = 0;
    std::int64_t FightStartTm = 0, FightEndTm = 0;

    bool mayAttack(std::int64_t now) const {
        return AttackNum > 0 && AttackNextTm <= now && FightStartTm <= now && now < FightEndTm;
    }
};
BOOST_DESCRIBE_STRUCT(LegionDisputeBaseInfo, (), (AttackNum, AttackNextTm, FightStartTm, FightEndTm))

struct DisputeOpponent {
    ToldId LegionId;
    std::string LegionName;
};
struct DisputeLegion : DisputeOpponent {
    int IconId = 0;
    int Level = 0;
    int Prestige = 0;
    /// 0 for a legion without prestige.
    int Rank = 0;
};
BOOST_DESCRIBE_STRUCT(DisputeOpponent, (), (LegionId, LegionName))
BOOST_DESCRIBE_STRUCT(DisputeLegion, (DisputeOpponent), (IconId, Level, Prestige, Rank))

struct LegionDisputeDetail {
    ::LegionDisputeBaseInfo LegionDisputeBaseInfo;
    DisputeLegion SelfLegionInfo;
};
BOOST_DESCRIBE_STRUCT(LegionDisputeDetail, (), (LegionDisputeBaseInfo, SelfLegionInfo))

/// A place in one of the dispute's rankings, be they of legions, servers or players.
struct DisputeRank : DisputeLegion {
    /// Marched towards the emperor.
    int Distance = 0;
    int ServerId = 0;
    Maybe<PlayerInfo> PlayerBaseInfo;
    /// When the player arrived; 0 on the way.
    std::int64_t Tm = 0;
};
BOOST_DESCRIBE_STRUCT(DisputeRank, (DisputeLegion), (Distance, ServerId, PlayerBaseInfo, Tm))

/// The march to the emperor.
struct ForKingDetail {
    Maybe<DisputeRank> SelfServer;
};
BOOST_DESCRIBE_STRUCT(ForKingDetail, (), (SelfServer))
