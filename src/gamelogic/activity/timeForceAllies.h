#pragma once
#include "protocol/records/PlayerInfo.h"

/// Somebody who may be taken along against the operators' boss.
struct Ally {
    PlayerInfo PlayerBaseInfo;

    ToldId id() const { return PlayerBaseInfo.PlayerId; }
    double strength() const { return PlayerBaseInfo.FV; }
};
BOOST_DESCRIBE_STRUCT(Ally, (), (PlayerBaseInfo))

/// The player's friends.
std::vector<Ally> friendlyAllies();
/// The others of the legion; nobody outside one.
std::vector<Ally> legionAllies();
