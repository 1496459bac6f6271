/*
 * Takes in the server's answers about rankings. Each message has a list of steps: the data goes to
 * one of the player's handlers or to the store, and then an event is sent or a window opened.
 * Steps read the answer's data and, in asked, the request it belongs to.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/Events.h"
#include "gamecore/player/rank/qyOsRankHandler.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/rank/Messages.h"
#include "protocol/records/Ranks.h"

namespace {

void showArenaRanks(const Answer& answer) {
    // Without a main scene the whole answer is dropped, before its data reaches the handler.
    if (!g_MainScene) return;
    g_Self->kRankHandler->updateArenaRankData(answer.data["RankList"]);
    const bool refreshOnly = answer.asked["refreshOnly"].truth();
    // The last of the visible windows is the one in front. If that is the ranking list already, an
    // event redraws it instead of opening it again.
    const bool isSeen = !visibleWindows().empty() && visibleWindows().back() == showRankListWnd.wnd();
    if (refreshOnly || isSeen)
        g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateArenaRankAck);
    else
        showRankListWnd(ERankTab::Arena);
}

void takeCommonRanks(const Answer& answer) {
    if (!g_MainScene) return;
    const auto type = readAs<ERankType>(answer.asked["RankType"]);
    g_Self->kRankHandler->updateCommRankData(answer.data, type);
    // The handler gets the answer in any case, but the windows are opened only for a table.
    if (!answer.data.isTable()) return;
    if (type == ERankType::HeroSoul) showHeroSoulRank();
    if (type == ERankType::MineWarScore) showMineCrossRankWnd(answer.data["RankList"]);
}

void takeLegionRanks(const Answer& answer) { g_Self->kRankHandler->updateLegionRankData(answer.data); }
void takeHeroRanks(const Answer& answer) { g_Self->kRankHandler->updateHeroRankData(answer.data); }

// --- a newly opened server -------------------------------------------------------------------------------

/// Anew, with what has been settled. Who has closed it meanwhile isn't bothered.
void showRunningRank(const Answer& answer) {
    // Once the activity's own end is reached, at 0 seconds or less, the window is closed instead
    // of shown.
    if (secondsUntil(readAs<OpenServerRankings>(answer.data["ActivityOp"]).EndTm) <= 0)
        return hide(showOsRankWnd)(answer);
    if (g_MainScene) showOsRankWnd();
}

void takeOsRanks(const Answer& answer) {
    g_Self->kOsRankHandler->updateOsRankData(answer.data, readAs<ERankType>(answer.asked["RankType"]));
}

// These two must stand above the table that copies them, as objects in one file are initialised
// from top to bottom.
const AckStep tellOfOsRanks = tell(qyGameEvent::Event_UpdateOsRankAck);
const AckStep tellOfRanks = tell(qyGameEvent::Event_UpdateCommonRankAck);

// The order within a list matters: data is taken in before it is announced, and ActivityOp is
// stored before showRunningRank opens the window that reads the told rankings while it is built.
const Acks registered = {
    {MSG_ID::WS_Rank_Arena_Ack, {showArenaRanks}},
    {MSG_ID::WS_Rank_Comm_Ack, {takeCommonRanks, tellOfRanks}},
    {MSG_ID::WS_Rank_GetData_Ack, {takeCommonRanks, tellOfRanks}},
    {MSG_ID::WS_Rank_Legion_Ack, {takeLegionRanks, tell(qyGameEvent::Event_UpdateLegionRankAck)}},
    {MSG_ID::WS_ActivityOpenSer_GetData_Ack, {store("ActivityOp", "ActivityOp"), showRunningRank}},
    {MSG_ID::WS_ActivityOpenSer_GetRank_Ack, {takeOsRanks, tellOfOsRanks}},
    {MSG_ID::WS_ActivityOpenSer_GetLegionRank_Ack, {takeOsRanks, tellOfOsRanks}},
    {MSG_ID::WS_Rank_Hero_Ack, {takeHeroRanks, tell(qyGameEvent::Event_UpdateHeroRankAck)}},
};

}  // namespace
