/*
 * Takes in what three activity answers bring: each row calls change for the gains, and two also
 * replace a member of the ActivityAct record before their event reaches the windows.
 */
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/Messages.h"

namespace {

const Acks registered = {
    {MSG_ID::WS_ActivityAct_OnlineAward_Ack,
     {change, store("ActivityAct.OnlineAward", "OnlineAward"), tell(qyGameEvent::Event_Activity_Ack)}},
    {MSG_ID::WS_ActivityAct_RedeemCode_Ack, {change}},
    {MSG_ID::WS_ActivityAct_AccountBindAward_Ack,
     {change, store("ActivityAct.AccountAward", "ActAccountAward"), tell(qyGameEvent::Event_Activity_Ack)}},
};

}  // namespace
