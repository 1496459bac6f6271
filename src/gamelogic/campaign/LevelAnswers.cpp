/*
 * Takes the answers about sweeps, resets, star boxes and progress into the player's state, then
 * lets windows, red points and listeners know. Sweeps, resets and star boxes go through
 * takeChapter first, and their handlers stop where it returns false. Thus no sweep window or reset
 * event follows an answer that wasn't taken.
 */
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "platform/Log.h"
#include "protocol/campaign/Messages.h"

// What the campaign offers beside its fights, which stand in LevelFight.cpp.
namespace {

/// What sweeps, resets and star boxes all change. False for an answer that tells of no chapter.
bool takeChapter(const Answer& answer, AckStep take = change) {
    if (!g_Self) return false;
    // Tested before anything is changed, so an answer without its chapter leaves the player's
    // state as it was.
    if (!answer.data["ForceDetail"].isRecord()) {
        platform::logWarning("A campaign answer came without its chapter");
        return false;
    }
    take(answer);
    g_Self->kWarPathHandler->updateForceDetail(answer.data["ForceId"].integer(), answer.data["ForceDetail"]);
    g_Self->updateBaseInfo(answer.data["BaseInfo"]);
    return true;
}

void takeSweep(const Answer& answer) {
    // The sweep window lists the awards itself, so the telling of the changes is left to it.
    if (!takeChapter(answer, changeToldBy(showLevelSweep))) return;
    hide(showLevelDialog)(answer);
    askUnnoticed(MSG_ID::WS_Common_FightExpAddition_Req);
    // The target comes from the request, not from the answer: what CampaignLevel::sweep was given
    // arrives here unchanged, and sweeping on can use it again.
    showLevelSweep(answer.data, answer.asked["sweepTarget"]);
}

void takeReset(const Answer& answer) {
    if (takeChapter(answer)) g_GameEventMgr->sendEvent(qyGameEvent::Event_ResetEliteLevel_Ack);
}

void takeStarAward(const Answer& answer) {
    if (!takeChapter(answer)) return;
    g_Self->kRedPointHandler->refresh(ERedPointType::GameLevel);
}

void takeProgress(const Answer& answer) {
    if (!g_Self || !answer.data["ForceSection"].isList()) return;
    // The order matters: the new list is stored before the handler refreshes, and the event comes
    // last, so that its listeners ask a handler that is up to date.
    g_GameData.store("ForceSection", answer.data["ForceSection"]);
    g_Self->kWarPathHandler->refresh();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_ForceDetail);
}

const Acks registered = {
    {MSG_ID::WS_GameLevel_SaoDang_Ack, {takeSweep}},
    {MSG_ID::WS_GameLevel_Reset_Ack, {takeReset}},
    {MSG_ID::WS_GameLevel_StarAward_Ack, {takeStarAward, hide(showForceAward)}},
    {MSG_ID::WS_GameLevel_GetData_Ack, {takeProgress}},
    {MSG_ID::WS_Common_FightExpAddition_Ack,
     {store("ExpAdditionInfo", "ExpAdditionInfo"), tell(qyGameEvent::Event_Update_ForceDetail)}},
};

}  // namespace
