#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "platform/Log.h"

namespace {

bool hasLineUp(const Answer& answer) { return answer.data["Formation"]["Layout"].isList(); }

void takeLineUp(const Answer& answer) {
    if (!hasLineUp(answer)) return platform::logWarning("A line-up came without its slots");
    g_Self->kFormation->updateServerFormation(answer.data["Formation"], answer.data["GodInfo"]);
    showFightPowerUpWnd();
}

/// Screens show a change before the server has agreed to it. Where only the answer was lost, the server's
/// line-up, which is the one that fights, has changed all the same.
void takeBackChange() {
    if (!g_Self) return;
    g_Self->kFormation->restoreSaved();
    askUnnoticed(MSG_ID::WS_SyncData_Formation_Req);
}

void takeSavedLineUp(const Answer& answer) { hasLineUp(answer) ? takeLineUp(answer) : takeBackChange(); }

const Acks registered = {
    {MSG_ID::WS_Formation_Save_Ack, {takeSavedLineUp}},
    {MSG_ID::WS_SyncData_Formation_Ack, {takeLineUp}},
};

const Failures failures = {
    {MSG_ID::WS_Formation_Save_Ack, takeBackChange},
};

}  // namespace
