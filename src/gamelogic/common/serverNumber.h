#pragma once
#include <fmt/format.h>

#include "protocol/records/PlayerInfo.h"

/// Players know a server by the last four digits of its id.
constexpr int serverNumber(int serverId) { return serverId % 10'000; }

/// "S23-Lu", where players of several servers meet.
inline std::string nameWithServer(const Value& player, const Value& serverId) {
    return fmt::format("S{}-{}", serverNumber(serverId.integer()), player["RoleName"].text());
}
inline std::string nameWithServer(const PlayerIdentity& player) {
    return fmt::format("S{}-{}", serverNumber(player.ServerId), player.RoleName);
}
