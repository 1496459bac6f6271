#include "gamecore/player/task/qyDailyHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/AwardState.h"
#include "gamecore/player/city/qyFunHelper.h"

bool qyDailyHandler::hasFinishDaily() const {
    if (qyFunHelper::isLockNoTip(EFuncType::DailyTask)) return false;
    const Value& daily = g_GameData["DailyTask"];
    return hasWaitingAward(daily["TaskList"]) || hasWaitingAward(daily["AwardList"]) ||
           hasWaitingAward(daily["WeekTaskInfo"]["AwardList"]);
}
