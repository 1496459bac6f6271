#pragma once
#include "base/data/Described.h"
#include "base/data/ToldId.h"

/// Somebody of whom the player wants to hear nothing.
struct ShieldedPlayer {
    ToldId playId;
    int serverId = 0;
    int headId = 0;
    std::string name;
    int level = 0;
};
BOOST_DESCRIBE_STRUCT(ShieldedPlayer, (), (playId, serverId, headId, name, level))
