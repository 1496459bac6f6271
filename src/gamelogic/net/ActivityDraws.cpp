/*
 * Lists the steps for draws of a wheel, boxes and diamonds, and for the answers around them. Data
 * is stored ahead of the event in each row, so that listeners find the new state. The two draws
 * that call holdBack hand their event to it instead of telling it directly.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/net/Acks.h"
#include "protocol/Messages.h"

// The standing activities in which luck decides.
namespace {

using enum MSG_ID;

// Defined ahead of registered, which copies them while it is initialised: objects of one file are
// built in order.
const AckStep storeWheel = store("ActivityAct.WishTurntable", "WishTurntable");
const AckStep storeBoxes = store("ActivityAct.OnlineBox", "OnlineBox");
const AckStep tellAll = tell(qyGameEvent::Event_Activity_Ack);

void takeWinners(const Answer& answer) { g_Self->kActivityHandler->RecordList = answer.data["RecordList"]; }

const Acks registered = {
    {WS_ActivityAct_WishTabRun_Ack, {storeWheel, holdBack(qyGameEvent::Event_WishTurntable_Ack)}},
    {WS_ActivityAct_WishTabRefresh_Ack, {change, storeWheel, tellAll}},
    {WS_ActivityAct_LuckyDiamond_Ack,
     {store("ActivityAct.LuckyDiamond", "LuckyDiamond"), takeWinners,
      holdBack(qyGameEvent::Event_LuckyDiamond_Ack), tellAll}},
    {WS_ActivityAct_LuckyDiamondLog_Ack, {takeWinners, tell(qyGameEvent::Event_LuckyRecord_Ack)}},
    {WS_ActivityAct_OnlineBoxRandom_Ack, {storeBoxes, change, tell(qyGameEvent::Event_OnlineRand_Ack)}},
    {WS_ActivityAct_OnlineBoxAward_Ack,
     {storeBoxes, change, tell(qyGameEvent::Event_OnlineAward_Ack), hide("qyOnlinePreviewWnd")}},
};

}  // namespace
