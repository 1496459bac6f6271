#include "gamecore/player/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "platform/Log.h"

namespace {

/// Screens show a change before the server has agreed to it.
void takeBackChange() {
    if (g_Self) g_Self->kFormation->restoreSaved();
}

void takeLineUp(const Answer& answer) {
    if (!g_Self) return;
    if (!answer.data["Formation"]["Layout"].isList()) {
        platform::logWarning("A line-up came without its slots");
        return takeBackChange();
    }
    g_Self->kFormation->updateServerFormation(answer.data["Formation"], answer.data["GodInfo"]);
    g_MainScene->showFightPowerUpWnd();
}

const Acks registered = {
    {MSG_ID::WS_Formation_Save_Ack, {takeLineUp}},
    {MSG_ID::WS_SyncData_Formation_Ack, {takeLineUp}},
};

const Failures failures = {
    {MSG_ID::WS_Formation_Save_Ack, takeBackChange},
};

}  // namespace
