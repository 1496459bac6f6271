#pragma once
#include "base/data/Described.h"

/// Somebody of whom nobody who plays on this device wants to hear.
struct ShieldedPlayer {
    std::int64_t playId = 0;
    int serverId = 0;
    int headId = 0;
    std::string name;
    int level = 0;
};
BOOST_DESCRIBE_STRUCT(ShieldedPlayer, (), (playId, serverId, headId, name, level))
