/*
 * Ties three invitation answers to their steps; in each list the store step stands ahead of
 * tellWindow, so that listeners to Event_ActivityInvite_Ack can read the new state.
 */
#include "gamecore/player/friends/Events.h"
#include "gamelogic/net/Acks.h"
#include "protocol/welfare/Messages.h"

namespace {

using namespace MSG_ID;

const AckStep tellWindow = tell(qyGameEvent::Event_ActivityInvite_Ack);
const AckStep storeInvitation = store("ActivityAct.NewInvite", "NewInvite");

const Acks registered = {
    {WS_ActivityAct_NewInviteBindCode_Ack, {store("ActivityAct.NewInvite", ""), tellWindow}},
    {WS_ActivityAct_NewInviteInviteAward_Ack, {change, storeInvitation, tellWindow}},
    {WS_ActivityAct_NewInviteBindAward_Ack, {change, storeInvitation, tellWindow}},
};

}  // namespace
