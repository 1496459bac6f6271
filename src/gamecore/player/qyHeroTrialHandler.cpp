/*
 * Opens the trial window, or asks the server when the trials are missing or incomplete, and takes
 * in what the server tells. A call that asks opens no window itself.
 */
#include "gamecore/player/qyHeroTrialHandler.h"

#include "gamebase/window/WindowHost.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "platform/Log.h"

void qyHeroTrialHandler::openHeroTrial() const {
    if (ifFirstHeroTrial()) return g_WsMsgHandler->WS_Trial_GetInfo_Req();
    WindowHost::current().open("showHeroTrialWnd", WndArgs());
}

bool qyHeroTrialHandler::ifFirstHeroTrial() const {
    const Value& trials = g_GameData["TrialInfo"];
    // One trial with a LimitCount of 0 is enough to ask again.
    return !trials.isTable() || !trials["TrialList"].entryWith("LimitCount", 0).isNothing();
}

void qyHeroTrialHandler::updateAllTrialInfo(const Value& trialInfo) {
    if (!trialInfo.isTable()) return platform::logWarning("invalid allTrialInfo");
    g_GameData.store("TrialInfo", trialInfo);
    // Forgets the cached mark, so the next draw judges it by the trials just stored.
    g_Self->kRedPointHandler->refresh(ERedPointType::HeroTrial);
}

void qyHeroTrialHandler::updateDollsInfo(const Value& dollsInfo) {
    if (!dollsInfo.isTable()) return platform::logWarning("invalid DollsInfo");
    DollsInfo = dollsInfo;
}
