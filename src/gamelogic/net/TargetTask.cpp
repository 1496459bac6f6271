/*
 * An award answer updates the TargetTask record, goes through `change` and then raises the event.
 */
#include "gamelogic/net/Acks.h"

namespace {

const Acks registered = {
    {MSG_ID::WS_TargetTask_Award_Ack,
     {store("TargetTask", "TargetTask"), change, tell(qyGameEvent::Event_TargetTask_Award)}},
};

}  // namespace
