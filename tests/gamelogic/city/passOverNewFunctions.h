#pragma once
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/city/NewFunctionQueue.h"

/// The player is on a level that a test has set, and nobody tells what has opened on the way.
inline void passOverNewFunctions() {
    auto& queue = g_Self->part<NewFunctionQueue>();
    queue.noticeNewLevels();
    while (const auto* function = queue.oldest()) queue.popHomeFunShow(*function);
}
