#include "base/event/qyGameEventMgr.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/mine/Events.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/scene/whereabouts.h"
#include "protocol/mine/Messages.h"

// The war for the mines. Its battles are in MineFight.cpp.
namespace {

using namespace MSG_ID;
using namespace qyGameEvent;

qyMineCrossHandler& mines() { return *g_Self->kMineCrossHandler; }

/// Hands a field of the answer, or with "" the whole, to the handler.
AckStep hand(void (qyMineCrossHandler::*take)(const Value&), std::string field) {
    return [take, field](const Answer& answer) {
        (mines().*take)(field.empty() ? answer.data : answer.data[field]);
    };
}

/// A fight that waited for the list goes on, unless the player has gone on to another point.
void resumeFight(const Answer&) {
    if (wasAskedIn(showMineCrossNodeInfoWnd)) synServerNodeInfoFight();
}

/// Not for who only learns what the new hour has changed.
AckStep ifTapped(AckStep step) {
    return anyway([step = std::move(step)](const Answer& answer) {
        if (!answer.asked[kUnnoticed].truth()) step(answer);
    });
}

const Acks registered = {
    {WS_MineWar_GetData_Ack, {hand(&qyMineCrossHandler::updateMineWarData, "")}},
    {WS_MineWar_CollectRes_Ack, {change, hand(&qyMineCrossHandler::updateMineWarData, "MineWarData")}},
    {WS_MineWar_ServerList_Ack,
     {hand(&qyMineCrossHandler::updateMineWarServerListData, ""), resumeFight,
      tell(Event_MineCrossServerList_Ack)}},
    {WS_MineWar_GetPointData_Ack, {hand(&qyMineCrossHandler::updatePointData, "MineWarPointTipsInfo")}},
    {WS_MineWar_CrossServerPointData_Ack,
     {hand(&qyMineCrossHandler::updatePointData, "TargetServerPointTipsInfo")}},
    {WS_CrossServer_GetPlayerFormation_Ack, {}},
    {WS_MineWar_CrossServerData_Ack,
     {hand(&qyMineCrossHandler::updateMineWarServerData, "TargetServerMapInfo"),
      ifTapped(hide(showMineCrossServerListWnd))}},
    {WS_MineWar_GetLogData_Ack, {hand(&qyMineCrossHandler::updateMineWarLogData, "")}},
    {WS_MineWar_OccupyEmptyPoint_Ack,
     {change, hand(&qyMineCrossHandler::updatePointData, "MineWarPointTipsInfo"),
      hand(&qyMineCrossHandler::updateMineWarData, "MineWarData")}},
    {WS_MineWar_BuyCount_Ack, {toast(10050), change, hand(&qyMineCrossHandler::updateMineWarBaseInfo, "")}},
};

const BeforeSending prepared = {
    {WS_MineWar_CrossServerFightStart_Req,
     [](Value& request, const Value&) {
         request.set("ServerId", mines().curServerId);
         return true;
     }},
};

/// The map of the server that the player chose never came.
void showOwnMap() {
    if (askedWith()["ServerId"].integer() != mines().curServerId) return;
    mines().curServerId = qyMineCrossHandler::kOwnServer;
    g_GameEventMgr->sendEvent(Event_MineCrossData_Ack);
}

void askForPoint() {
    askAnew<WS_MineWar_GetData_Req>();
    const Value point = g_WsMsgHandler->lastCall(WS_MineWar_OccupyEmptyPoint_Req)["PointId"];
    ask::WS_MineWar_GetPointData_Req(point);
}

/// Its record doesn't tell how many were bought.
void noteSoldOut() {
    if (!isAnswerLate()) mines().noteSoldOut();
    askAnew<WS_MineWar_GetData_Req>();
}

const Failures failures = {
    {WS_MineWar_CollectRes_Ack, askAnew<WS_MineWar_GetData_Req>},
    {WS_MineWar_OccupyEmptyPoint_Ack, askForPoint},
    {WS_MineWar_BuyCount_Ack, noteSoldOut},
    {WS_MineWar_CrossServerData_Ack, showOwnMap},
};

}  // namespace
