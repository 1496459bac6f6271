/*
 * Takes the server's answers about the trials into the handler and opens the windows that show
 * them. openHeroTrial() asks the server if the handler still counts this as the first time, and
 * openTrials() then opens the window; otherwise it opens at once.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/trial/Openers.h"
#include "protocol/trial/Messages.h"

namespace {

void openTrials(const Answer& answer) {
    // Without a main scene the answer is dropped, its data included.
    if (!g_MainScene) return;
    g_Self->kHeroTrialHandler->updateAllTrialInfo(answer.data["AllTrialInfo"]);
    // A link may have led to one of them meanwhile.
    if (!showHeroTrialWnd.isShown()) showHeroTrialWnd(0);
}

void takeTrial(const Answer& answer) { g_Self->kHeroTrialHandler->updateTrialInfo(answer.data["TrialInfo"]); }

const Acks registered = {
    {MSG_ID::WS_Trial_GetInfo_Ack, {openTrials}},
    {MSG_ID::WS_Trial_SaoDang_Ack,
     {takeTrial, changeToldBy(showHeroTrialSweepWnd), open(showHeroTrialSweepWnd, "")}},
};

}  // namespace

void openHeroTrial() {
    if (g_Self->kHeroTrialHandler->ifFirstHeroTrial())
        ask::WS_Trial_GetInfo_Req();
    else
        showHeroTrialWnd();
}
