/*
 * Puts the server's battle pass answers into the player's pass handler, then tells of the event on
 * which the pass window redraws. Keeping stands before telling in the lists, so that listeners
 * find the new state.
 */
#include "gamecore/player/battlepass/Events.h"
#include "gamecore/player/battlepass/qyZhanlingHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"
#include "protocol/battlepass/Messages.h"

namespace {

// With an empty field name the whole answer is the pass data, otherwise just that field of it. The
// step holds only a view of the name, so pass literals.
AckStep keep(std::string_view field) {
    return [field](const Answer& answer) {
        g_Self->kZhanlingHandler->updateZhanLingData(field.empty() ? answer.data : answer.data[field]);
    };
}

const AckStep tellOfPass = tell(qyGameEvent::Event_ActivityZhanLing_Ack);
const std::vector<AckStep> claimed = {change, keep("ActivityZhanLing"), tellOfPass};

const Acks registered = {
    {MSG_ID::WS_ActivityZhanLing_GetData_Ack, {keep(""), tellOfPass}},
    {MSG_ID::WS_ActivityZhanLing_BarMoney_Ack, claimed},
    {MSG_ID::WS_ActivityZhanLing_Gold_Ack, claimed},
    {MSG_ID::WS_ActivityZhanLing_HeroUpgrade_Ack, claimed},
    {MSG_ID::WS_ActivityZhanLing_HeroXilian_Ack, claimed},
};

}  // namespace
