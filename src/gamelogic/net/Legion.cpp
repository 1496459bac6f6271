/*
 * Keeps the player's legion details and, when the player turns out to be in no legion, clears them
 * and tells the windows.
 */
#include "base/event/qyGameEventMgr.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"

namespace {

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

constexpr int kExpelled = 10063;

// Listed after store, so that membership is judged with the new LegionInfo in place; for a member
// it does nothing.
void closeLegionWhenExpelled(const Answer&) {
    if (legion().isInLegion()) return;
    g_Bubble.bubbleInfo(kExpelled);
    legion().updateLegionDetail({});
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionTickOutAck);
}

const Acks registered = {
    {MSG_ID::WS_Legion_GetData_Ack,
     {[](const Answer& answer) { legion().updateLegionDetail(answer.data); },
      tell(qyGameEvent::Event_LegionDetailAck)}},
    {MSG_ID::WS_Legion_GetSelfInfo_Ack, {store("LegionInfo", "LegionInfo"), closeLegionWhenExpelled}},
};

}  // namespace
