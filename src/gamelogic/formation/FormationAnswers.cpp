#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "platform/Log.h"
#include "protocol/formation/Messages.h"

namespace {

bool hasLineUp(const Answer& answer) { return answer.data["Formation"]["Layout"].isList(); }

/// Not over a battle: the band would give its outcome away, and cover the result.
void tellFightValue() {
    if (g_CombatSystem && g_CombatSystem->isFighting())
        g_CombatSystem->combatData->changedFightValue = true;
    else
        showFightPowerUpWnd();
}

void takeLineUp(const Answer& answer) {
    if (!hasLineUp(answer)) return platform::logWarning("A line-up came without its slots");
    g_Self->kFormation->updateServerFormation(answer.data["Formation"], answer.data["GodInfo"]);
    tellFightValue();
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
