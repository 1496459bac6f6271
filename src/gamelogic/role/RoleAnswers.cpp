/*
 * Lists what happens when the server has answered a change to the player's name, head, border, sex
 * or signature. Each of these answers brings new base info to take over; some also raise an event,
 * store cooling data or show a toast.
 */
#include "gamecore/player/role/Events.h"
#include "gamecore/player/role/RoleReport.h"
#include "gamelogic/net/Acks.h"
#include "protocol/role/Messages.h"
#include "tables/role/RoleEnums.h"

// Who the player is to others.
namespace {

constexpr int kBorderActivated = 10038;

void reportNewRole(const Answer&) { submitRoleInfoByChannel(ESubRoleInfoType::E_CREATE); }

// The report of a new role comes last, after the base info was taken. Renaming also stores CDInfo,
// from which the rename window reads its price and its waiting time.
const Acks registered = {
    {MSG_ID::WS_Common_SetFirst_Ack,
     {change, takeBaseInfo, tell(qyGameEvent::Event_FirstRoleInfoSet_Ack), reportNewRole}},
    {MSG_ID::WS_Common_SetRoleName_Ack, {change, takeBaseInfo, storeGiven({"CDInfo"})}},
    {MSG_ID::WS_Common_SetHeadId_Ack, {takeBaseInfo}},
    {MSG_ID::WS_Common_SetHeadBorderId_Ack, {takeBaseInfo}},
    {MSG_ID::WS_Common_ActHeadBorderId_Ack, {takeBaseInfo, toast(kBorderActivated)}},
    {MSG_ID::WS_Common_SetSex_Ack, {takeBaseInfo}},
    {MSG_ID::WS_Common_SetSignature_Ack, {takeBaseInfo}},
};

}  // namespace
