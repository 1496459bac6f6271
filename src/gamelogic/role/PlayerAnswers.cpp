/*
 * Passes on what the server tells of other players' line-ups. What the request had asked for
 * decides where an answer goes: to a card with the player's details, to the windows that wait for
 * it, or to the rank handler.
 */
#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamecore/player/world/Events.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/Acks.h"
#include "protocol/common/Messages.h"
#include "protocol/records/PlayerLineUp.h"
#include "tables/formation/FormationEnums.h"

// What other players are like.
namespace {

void handOverLineUp(const Answer& answer) {
    const Value& asked = answer.asked;
    // Without a tipType both events are sent, one for each kind of window that may have asked.
    if (!asked.has("tipType")) {
        // No card was wanted: the window that asked knows whose line-up it waits for.
        g_GameEventMgr->sendEvent(qyGameEvent::Event_WorldHorseBaseFormationAck);
        return g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionMemBaseFormationAck);
    }
    showTipPlayerWnd(readAs<PlayerLineUp>(answer.data), readAs<EFormationTip>(asked["tipType"]),
                     asked["tipParam"], asked["showFriend"].truth());
}

void handOverArenaLineUp(const Answer& answer) {
    // The card is the usual case. Only a request that says showTip is false sends the data to the
    // rank handler instead.
    if (!answer.asked.has("showTip") || answer.asked["showTip"].truth()) {
        showTipPlayerWnd(readAs<PlayerLineUp>(answer.data));
        return;
    }
    g_Self->kRankHandler->updateArenaFormationData(answer.data);
}

// The steps of an answer stand in order: the line-up is stored first, so that windows woken by the
// events find it.
const Acks registered = {
    {MSG_ID::WS_Player_Formation_Ack, {store(PlayerLineUp::kToldAs, ""), handOverLineUp}},
    {MSG_ID::WS_Player_BaseFormation_Ack, {handOverArenaLineUp}},
    {MSG_ID::WS_Player_GameInfo_Ack, {}},
};

}  // namespace
