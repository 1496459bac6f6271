/*
 * Takes in the answers of the wheel, the lucky diamonds and the online boxes. A run of the wheel
 * or of the lucky diamonds stores its new state at once, but holds the rest of the answer back
 * until its window has finished turning. The other rows complete their steps right away.
 */
#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/welfare/Messages.h"

// The standing activities in which luck decides.
namespace {

using namespace MSG_ID;

const AckStep storeWheel = store("ActivityAct.WishTurntable", "WishTurntable");
const AckStep storeBoxes = store("ActivityAct.OnlineBox", "OnlineBox");
const AckStep tellAll = tell(qyGameEvent::Event_Activity_Ack);

// Replaces the whole list, both after a run and when the log is asked for.
void takeWinners(const Answer& answer) {
    g_Self->kActivityHandler->RecordList = readAs<std::vector<LuckyWinner>>(answer.data["RecordList"]);
}

/// At once, while the gain waits for the reels; and before that is counted, which would fall short by it.
void payStake(const Answer& answer) {
    const Value& after = answer.data["Wealth"]["Diamond"];
    if (!after.isNumber()) return;
    // With 450 before, a stake of 30 and a hit of 80, the answer says 500. Stored now is 500 - 80
    // = 420, and the held gain of 80 makes up the rest.
    g_GameData.Wealth.set(ECommonAwardType::Diamond, after.number() - answer.data["HitDiamond"].number());
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Wealth);
}

const Acks registered = {
    {WS_ActivityAct_WishTabRun_Ack, {storeWheel, holdBack(qyGameEvent::Event_WishTurntable_Ack)}},
    {WS_ActivityAct_WishTabRefresh_Ack, {change, storeWheel, tellAll}},
    {WS_ActivityAct_LuckyDiamond_Ack,
     {payStake, store("ActivityAct.LuckyDiamond", "LuckyDiamond"), takeWinners,
      holdBack(qyGameEvent::Event_LuckyDiamond_Ack), tellAll}},
    {WS_ActivityAct_LuckyDiamondLog_Ack, {takeWinners, tell(qyGameEvent::Event_LuckyRecord_Ack)}},
    {WS_ActivityAct_OnlineBoxRandom_Ack, {storeBoxes, change, tell(qyGameEvent::Event_OnlineRand_Ack)}},
    {WS_ActivityAct_OnlineBoxAward_Ack,
     {storeBoxes, change, tell(qyGameEvent::Event_OnlineAward_Ack), hide(showOnlinePreviewWnd)}},
};

}  // namespace
