/*
 * Hands the rank lists that answers bring to the rank handler and then sends an event for whoever
 * displays them. The arena list can open its window instead. Where an answer needs details of the
 * question, they are looked up in the last call of the matching request.
 */
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

void showArenaRanks(const Answer& answer) {
    if (!g_MainScene) return;
    g_Self->kRankHandler->updateArenaRankData(answer.data["RankList"]);
    const bool refreshOnly = g_WsMsgHandler->lastCall(MSG_ID::WS_Rank_Arena_Req)["refreshOnly"].truth();
    // An open window only needs the event, even if the request wasn't marked as a refresh.
    if (refreshOnly || showRankListWnd.isShown())
        g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateArenaRankAck);
    else
        showRankListWnd(ERankTab::Arena);
}

/// Two requests ask for the same lists.
template <MSG_ID request>
void takeCommonRanks(const Answer& answer) {
    if (!g_MainScene) return;
    // The rank type is read from the request, so each answer has to be registered with its own
    // request id.
    const Value& asked = g_WsMsgHandler->lastCall(request);
    g_Self->kRankHandler->updateCommRankData(answer.data, readAs<ERankType>(asked["RankType"]));
}

void takeLegionRanks(const Answer& answer) { g_Self->kRankHandler->updateLegionRankData(answer.data); }
void takeHeroRanks(const Answer& answer) { g_Self->kRankHandler->updateHeroRankData(answer.data); }

// Stands before `registered`, which uses it while being initialised.
const AckStep tellOfRanks = tell(qyGameEvent::Event_UpdateCommonRankAck);

const Acks registered = {
    {MSG_ID::WS_Rank_Arena_Ack, {showArenaRanks}},
    {MSG_ID::WS_Rank_Comm_Ack, {takeCommonRanks<MSG_ID::WS_Rank_Comm_Req>, tellOfRanks}},
    {MSG_ID::WS_Rank_GetData_Ack, {takeCommonRanks<MSG_ID::WS_Rank_GetData_Req>, tellOfRanks}},
    {MSG_ID::WS_Rank_Legion_Ack, {takeLegionRanks, tell(qyGameEvent::Event_UpdateLegionRankAck)}},
    {MSG_ID::WS_Rank_Hero_Ack, {takeHeroRanks, tell(qyGameEvent::Event_UpdateHeroRankAck)}},
};

}  // namespace
