/*
 * Takes the treasure hunt's answers: state and finds are kept before the event goes out, so
 * listeners read the new ones. The three ways to start a hunt share one list of steps.
 */
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/campaign/qyTreaSureHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/net/Acks.h"
#include "protocol/campaign/Messages.h"

namespace {

// The finds of an answer replace those of the one before; they don't add up.
void keepFinds(const Answer& answer) {
    g_Self->kTreaSureHandler->treaSurewardList = answer.data["AwardList"];
}

const AckStep keepState = storeGiven({"TreasureInfo"});
const std::vector<AckStep> hunted = {changeToldBy([] { return showTreasureWnd.isShown(); }), keepState,
                                     keepFinds, tell(qyGameEvent::Event_TreaSure_Ack)};

const Acks registered = {
    {MSG_ID::WS_Treasure_Start_Ack, hunted},
    {MSG_ID::WS_Treasure_TenStart_Ack, hunted},
    {MSG_ID::WS_Treasure_FastStart_Ack, hunted},
    {MSG_ID::WS_Treasure_GetBoxAward_Ack,
     {change, keepState, keepFinds, tell(qyGameEvent::Event_TreaSureGetBoxAward_Ack)}},
    {MSG_ID::WS_Treasure_GetInfo_Ack, {keepState}},
};

}  // namespace
