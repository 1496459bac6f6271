#include "gamecore/player/task/qyTaskHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/told.h"
#include "gamecore/player/waitingAwards.h"
#include "platform/Log.h"
#include "protocol/records/Tasks.h"

void qyTaskHandler::updateMainTask(const Value& tasks) {
    if (!tasks.isTable()) return platform::logWarning("warning: invalid mainTask");
    g_GameData.store(MainTask::kToldAs, toValue(waitingFirst(readAs<std::vector<MainTask>>(tasks))));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Task_Ack);
}

bool qyTaskHandler::hasFinishTask() const {
    return !qyFunHelper::isLockNoTip(EFuncType::MainTask) && hasWaitingAward(told<std::vector<MainTask>>());
}
