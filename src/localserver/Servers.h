#pragma once
#include "localserver/ownNumber.h"
#include "protocol/records/GameData.h"

// The people and most of the cast play on the first server, some of the cast on others.

constexpr int kOwnServer = 1, kServers = 6;
/// As players call it: "S-3".
inline std::string serverName(int serverId) { return fmt::format("S-{}", serverId); }

/// The ids of those who play elsewhere begin with their server.
inline int serverOf(const ToldId& playerId) {
    constexpr std::int64_t kIdsAServer = 1000;
    const std::int64_t server = ownNumber(playerId) / kIdsAServer;
    return server > kOwnServer && server <= kServers ? static_cast<int>(server) : kOwnServer;
}
inline int serverOf(const GameData& player) { return serverOf(player.BaseInfo.PlayerId); }
