#include "gamelogic/net/Acks.h"
#include "protocol/Messages.h"

static const Acks registered = {
    {MSG_ID::WS_LegionWar_GetBaseInfo_Ack,
     {store("LegionWarBaseInfo", ""), tell(qyGameEvent::Event_Update_LegionWarApply)}},
};
