#pragma once
#include <fmt/format.h>

#include "base/data/Value.h"

/// Players know a server by the last four digits of its id.
constexpr int serverNumber(int serverId) { return serverId % 10'000; }

/// "S23-Lu", where players of several servers meet.
inline std::string nameWithServer(const Value& player, const Value& serverId) {
    return fmt::format("S{}-{}", serverNumber(serverId.integer()), player["RoleName"].text());
}
