/*
 * Stores the office data from the answer to a salary claim, then announces it.
 */
#include "gamecore/player/rank/Events.h"
#include "gamelogic/net/Acks.h"
#include "protocol/rank/Messages.h"

namespace {

const Acks registered = {
    {MSG_ID::WS_Office_GetAward_Ack,
     {change, store("OfficeBaseInfo", "OfficeBaseInfo"), tell(qyGameEvent::Event_Office_Ack)}},
};

}  // namespace
