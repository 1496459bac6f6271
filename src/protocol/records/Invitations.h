#pragma once
#include "base/data/Described.h"
#include "tables/common/ClaimState.h"

/// From this level on players bind the codes of others.
constexpr int kInviteLevel = 15;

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
