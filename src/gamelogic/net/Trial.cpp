/*
 * Two answers, for the trials and for the dolls, pass their data to the trial handler and then
 * open the window for it. Without a main scene both are dropped whole, so the handler isn't
 * updated either.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/trial/Openers.h"

namespace {

void openTrials(const Answer& answer) {
    if (!g_MainScene) return;
    g_Self->kHeroTrialHandler->updateAllTrialInfo(answer.data["AllTrialInfo"]);
    showHeroTrialWnd();
}

void openClawMachine(const Answer& answer) {
    if (!g_MainScene) return;
    g_Self->kHeroTrialHandler->updateDollsInfo(answer.data["DollsInfo"]);
    showWawajiWnd();
}

const Acks registered = {
    {MSG_ID::WS_Trial_GetInfo_Ack, {openTrials}},
    {MSG_ID::WS_Dolls_GetInfo_Ack, {openClawMachine}},
};

}  // namespace
