/*
 * Sorts the server's answers about the dispute: the detail and a match go into the dispute
 * handler, the ranks straight to their window. The table at the end ties each message to its
 * steps.
 */
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legion/LegionEnums.h"

// The dispute between legions. What settles its battles stands in LegionDisputeFight.cpp.
namespace {

qyLegionDisputeHandler& dispute() { return *g_Self->kLegionDisputeHandler; }

/// The window shows both sides before it begins the battle.
void keepMatch(const Answer& answer) {
    // A match that comes during a battle is dropped whole, so the data of the running one is not
    // replaced.
    if (!g_CombatSystem || g_CombatSystem->isFighting()) return;
    dispute().legionDispute_FightStartData = answer.data;
    dispute().updateLegionDisputeDetail(answer.data["LegionDisputeDetail"]);
    dispute().updateEnemyLegionInfo(answer.data);
    // Sent last, so that listeners find the new detail and the enemy already in the handler.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionDispute_Match_Ack);
}

void showRanks(const Answer& answer) {
    if (g_MainScene && answer.data.isTable())
        showLegionDisputeRankWnd(ELegionDisputeType::Prestige,
                                 readAs<std::vector<DisputeRank>>(answer.data["RankList"]));
}

void keepMarch(const Answer& answer) {
    const Value& detail = answer.data["CrossServerForKingDetail"];
    // An answer without the table leaves the held map as it was.
    if (detail.isTable()) dispute().forKingMapInfo = readAs<ForKingDetail>(detail);
}

const Acks registered = {
    {MSG_ID::WS_LegionDispute_GetDetail_Ack,
     {[](const Answer& answer) { dispute().updateLegionDisputeDetail(answer.data); }}},
    {MSG_ID::WS_LegionDispute_FightStart_Ack, {keepMatch}},
    {MSG_ID::WS_LegionDispute_RankList_Ack, {showRanks}},
    {MSG_ID::WS_ForKing_BuyCombatNum_Ack, {keepMarch, change}},
};

}  // namespace
