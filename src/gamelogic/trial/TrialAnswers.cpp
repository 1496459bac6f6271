#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/trial/Openers.h"

namespace {

void openTrials(const Answer& answer) {
    if (!g_MainScene) return;
    g_Self->kHeroTrialHandler->updateAllTrialInfo(answer.data["AllTrialInfo"]);
    showHeroTrialWnd(g_Self->kHeroTrialHandler->linkedType);
}

/// The trials' screen shows that one again when the answer has come.
bool noteTrial(Value& request, const Value&) {
    g_Self->kHeroTrialHandler->lastType = request["TrialType"].integer();
    return true;
}

void takeTrial(const Answer& answer) { g_Self->kHeroTrialHandler->updateTrialInfo(answer.data["TrialInfo"]); }

const BeforeSending prepared = {
    {MSG_ID::WS_Trial_FightStart_Req, noteTrial},
    {MSG_ID::WS_Trial_FightResult_Req, noteTrial},
    {MSG_ID::WS_Trial_SaoDang_Req, noteTrial},
};

const Acks registered = {
    {MSG_ID::WS_Trial_GetInfo_Ack, {openTrials}},
    {MSG_ID::WS_Trial_SaoDang_Ack, {takeTrial, change, open(showHeroTrialSweepWnd, "")}},
};

}  // namespace
