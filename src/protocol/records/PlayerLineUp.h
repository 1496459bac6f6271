#pragma once
#include "protocol/records/BattleInfo.h"
#include "protocol/records/PlayerInfo.h"

/// Another player with the heroes that they field.
struct PlayerLineUp {
    static constexpr const char* kToldAs = "PlayerFormationInfo";

    PlayerInfo PlayerTipsInfo;
    std::vector<BattleInfo::HeroBase> HeroList;

    bool isTold() const { return PlayerTipsInfo.told.isRecord(); }
};
BOOST_DESCRIBE_STRUCT(PlayerLineUp, (), (PlayerTipsInfo, HeroList))
