#pragma once
#include "protocol/records/GameData.h"

// The cast plays on several servers, the player on the first.

constexpr int kOwnServer = 1, kServers = 6;
/// As players call it: "S-3".
inline std::string serverName(int serverId) { return fmt::format("S-{}", serverId); }

inline int serverOf(const GameData& other) {
    return kOwnServer + static_cast<int>(other.BaseInfo.PlayerId % kServers);
}
