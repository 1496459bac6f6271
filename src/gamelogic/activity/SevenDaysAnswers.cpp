/*
 * Lists the steps that follow the server's answers about the seven days: the whole data is stored
 * under "ActivityOs", a claim only in its own section.
 */
#include "gamecore/player/activity/Events.h"
#include "gamelogic/net/Acks.h"
#include "protocol/activity/Messages.h"

namespace {

using namespace MSG_ID;

// One name serves twice: claimed("LevelAward") stores to "ActivityOs.LevelAward" with "LevelAward"
// as the second argument.
std::vector<AckStep> claimed(const std::string& section) {
    return {change, store("ActivityOs." + section, section), tell(qyGameEvent::Event_Seven_Ack)};
}

const Acks registered = {
    {WS_ActivityOs_GetData_Ack, {store("ActivityOs", ""), tell(qyGameEvent::Event_Seven_Ack)}},
    {WS_ActivityOs_LevelAward_Ack, claimed("LevelAward")},
    {WS_ActivityOs_LoginAward_Ack, claimed("LoginAward")},
    {WS_ActivityOs_StarAward_Ack, claimed("StarAward")},
    {WS_ActivityOs_PataAward_Ack, claimed("PataAward")},
    {WS_ActivityOs_FVAward_Ack, claimed("FVAward")},
    {WS_ActivityOs_ArenaAward_Ack, claimed("ArenaAward")},
    {WS_ActivityOs_HalfPacks_Ack, claimed("HalfPacks")},
    {WS_ActivityOs_RechargeAward_Ack, claimed("RechargeAward")},
};

}  // namespace
