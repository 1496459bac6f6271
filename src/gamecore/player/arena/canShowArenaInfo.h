#pragma once
#include "base/util/Durations.h"
#include "gamecore/GameData.h"
#include "gamecore/player/serverNow.h"

/// While a new server's ranking is young, the arena keeps the levels of opponents secret: they read "==".
inline bool canShowArenaInfo() {
    constexpr double kLastDays = 6 * kDay;
    return g_GameData["ActivityOp"]["EndTm"].number() - kLastDays <= serverNow();
}
