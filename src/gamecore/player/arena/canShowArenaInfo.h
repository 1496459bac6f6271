#pragma once
#include "base/util/Durations.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "protocol/records/Ranks.h"

/// While a new server's ranking is young, the arena keeps the levels of opponents secret: they read "==".
inline bool canShowArenaInfo() {
    constexpr std::int64_t kLastDays = 6 * kDay;
    return secondsUntil(told(&OpenServerRankings::EndTm) - kLastDays) <= 0;
}
