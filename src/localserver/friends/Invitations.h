#pragma once
#include "localserver/Role.h"
#include "tables/common/ClaimState.h"

/// How a player gets others to play, as their client is told: the member `ActivityAct.NewInvite`.
struct Invitations {
    struct Own {
        ClaimState AwardState{};
    };
    /// What so many bound codes bring.
    struct Step {
        int TargetCount = 0;
        ClaimState AwardState{};
    };
    std::string InviteCode;
    /// Of the player's own code, which is worth an award once somebody has bound it.
    Own InviteInfo;
    /// The codes of others that the player has bound.
    int BindCount = 0;
    std::vector<Step> BindInfo;
};
BOOST_DESCRIBE_STRUCT(Invitations::Own, (), (AwardState))
BOOST_DESCRIBE_STRUCT(Invitations::Step, (), (TargetCount, AwardState))
BOOST_DESCRIBE_STRUCT(Invitations, (), (InviteCode, InviteInfo, BindCount, BindInfo))

/// Everybody has a code, the cast too.
std::string inviteCodeOf(std::int64_t playerId);
