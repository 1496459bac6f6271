#include "gamecore/player/task/qyTaskHandler.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/waitingAwards.h"
#include "platform/Log.h"

void qyTaskHandler::updateMainTask(const Value& tasks) {
    if (!tasks.isTable()) return platform::logWarning("warning: invalid mainTask");
    g_GameData.store("MainTask", waitingFirst(tasks));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Task_Ack);
}

bool qyTaskHandler::hasFinishTask() const {
    return !qyFunHelper::isLockNoTip(EFuncType::MainTask) && hasWaitingAward(g_GameData["MainTask"]);
}
