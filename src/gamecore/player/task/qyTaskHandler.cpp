#include "gamecore/player/task/qyTaskHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/AwardState.h"
#include "gamecore/player/city/qyFunHelper.h"

bool qyTaskHandler::hasFinishTask() const {
    return !qyFunHelper::isLockNoTip(EFuncType::MainTask) && hasWaitingAward(g_GameData["MainTask"]);
}
