#include "gamecore/player/task/qyDailyHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/told.h"
#include "gamecore/player/waitingAwards.h"
#include "platform/Log.h"
#include "protocol/records/Tasks.h"

void qyDailyHandler::updateDailyTask(const Value& daily) {
    if (!daily.isTable()) return platform::logWarning("warning: invalid dailyTask");
    g_GameData.store(DailyTask::kToldAs, daily);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Daily_Ack);
}

bool qyDailyHandler::hasFinishDaily() const {
    if (qyFunHelper::isLockNoTip(EFuncType::DailyTask)) return false;
    const auto daily = told<DailyTask>();
    return hasWaitingAward(daily.TaskList) || hasWaitingAward(daily.AwardList) ||
           hasWaitingAward(daily.WeekTaskInfo.AwardList);
}
