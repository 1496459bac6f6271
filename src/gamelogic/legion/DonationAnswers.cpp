/*
 * Stores the server's answers to a donation and to a tech recommendation in the player's legion
 * handler, then announces both by the same event.
 */
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"
#include "protocol/legion/Messages.h"

namespace {

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

// An answer without a detail record leaves the known detail as it was.
void takeDetail(const Answer& answer) {
    if (answer.data["LegionDetail"].isRecord()) legion().updateLegionDetail(answer.data["LegionDetail"]);
}
void takeTechs(const Answer& answer) { legion().updateLegionTechInfo(answer.data["LegionTechInfo"]); }

const Acks registered = {
    {MSG_ID::WS_Legion_Donate_Ack,
     {change, storeGiven({"LegionInfo"}), takeDetail, tell(qyGameEvent::Event_LegionDetailAck)}},
    {MSG_ID::WS_Legion_RecommendTech_Ack, {takeTechs, tell(qyGameEvent::Event_LegionDetailAck)}},
};

}  // namespace
