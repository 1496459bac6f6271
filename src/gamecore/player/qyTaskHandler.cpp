/*
 * Reports a waiting main task award, but not while the main task function is locked.
 */
#include "gamecore/player/qyTaskHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/AwardState.h"
#include "gamecore/player/qyFunHelper.h"

bool qyTaskHandler::hasFinishTask() const {
    return !qyFunHelper::isLockNoTip(EFuncType::MainTask) && hasWaitingAward(g_GameData["MainTask"]);
}
