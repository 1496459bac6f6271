#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/Acks.h"
#include "tables/formation/FormationEnums.h"

// What other players are like.
namespace {

void handOverLineUp(const Answer& answer) {
    if (std::exchange(g_Self->kWorldHandler->bworldHorseBaseFormationInfoReq, false))
        return g_GameEventMgr->sendEvent(qyGameEvent::Event_WorldHorseBaseFormationAck);
    if (std::exchange(g_Self->kLegionHandler->bLegionMemBaseFormationInfoReq, false))
        return g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionMemBaseFormationAck);
    const Value& asked = g_WsMsgHandler->lastCall(MSG_ID::WS_Player_Formation_Req);
    showTipPlayerWnd(answer.data, readAs<EFormationTip>(asked["tipType"]), asked["tipParam"],
                     asked["showFriend"].truth());
}

void waitForNoLineUp() {
    if (!g_Self) return;
    g_Self->kWorldHandler->bworldHorseBaseFormationInfoReq = false;
    g_Self->kLegionHandler->bLegionMemBaseFormationInfoReq = false;
}

void handOverArenaLineUp(const Answer& answer) {
    const Value& asked = g_WsMsgHandler->lastCall(MSG_ID::WS_Player_BaseFormation_Req);
    if (!asked.has("showTip") || asked["showTip"].truth()) {
        showTipPlayerWnd(answer.data);
        return;
    }
    g_Self->kRankHandler->updateArenaFormationData(answer.data);
}

const Failures failures = {{MSG_ID::WS_Player_Formation_Ack, waitForNoLineUp}};

const Acks registered = {
    {MSG_ID::WS_Player_Formation_Ack, {store("PlayerFormationInfo", ""), handOverLineUp}},
    {MSG_ID::WS_Player_BaseFormation_Ack, {handOverArenaLineUp}},
    {MSG_ID::WS_Player_GameInfo_Ack, {}},
};

}  // namespace
