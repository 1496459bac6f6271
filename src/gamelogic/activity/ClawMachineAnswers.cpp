/*
 * Handles the three answers of the claw machine. Each list starts with takeMachine, so the
 * machine's state is up to date before a window opens or an event goes out.
 */
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/activity/Messages.h"

namespace {

using namespace qyGameEvent;

// Hands over the DollsInfo part alone; gains are left to the steps that follow.
void takeMachine(const Answer& answer) {
    g_Self->kHeroTrialHandler->updateDollsInfo(answer.data["DollsInfo"]);
}

// The window opens only while the main scene exists. Without it the answer still updates the
// handler.
void openMachine(const Answer&) {
    if (g_MainScene) showWawajiWnd();
}

// A coin's change is applied and told at once, while a grab goes through holdBack under
// Event_Dolls_GrabAck.
const Acks registered = {
    {MSG_ID::WS_Dolls_GetInfo_Ack, {takeMachine, openMachine}},
    {MSG_ID::WS_Dolls_PutCoin_Ack, {takeMachine, change, tell(Event_Dolls_PutCoinAck)}},
    {MSG_ID::WS_Dolls_Grab_Ack, {takeMachine, holdBack(Event_Dolls_GrabAck)}},
};

}  // namespace
