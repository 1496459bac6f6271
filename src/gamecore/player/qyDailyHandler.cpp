/*
 * Looks for waiting awards among the daily tasks, the daily awards and the weekly awards; a locked
 * function reports none.
 */
#include "gamecore/player/qyDailyHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/AwardState.h"
#include "gamecore/player/qyFunHelper.h"

bool qyDailyHandler::hasFinishDaily() const {
    if (qyFunHelper::isLockNoTip(EFuncType::DailyTask)) return false;
    const Value& daily = g_GameData["DailyTask"];
    return hasWaitingAward(daily["TaskList"]) || hasWaitingAward(daily["AwardList"]) ||
           hasWaitingAward(daily["WeekTaskInfo"]["AwardList"]);
}
