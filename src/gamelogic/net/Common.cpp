#include "base/data/readIfTold.h"
#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/combat/combatTypeOf.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/Calendar.h"
#include "protocol/common/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/records/ExchangeInfo.h"
#include "protocol/shop/Messages.h"
#include "protocol/tavern/Messages.h"

// What keeps the client's picture of the player in step with the server as a whole.
namespace {

/// The client's clock stays behind the server's, so that it never asks for what isn't due there yet.
constexpr double kSecondsBehind = 2;

void takeWealth(const Answer& answer) { g_Self->kWealthHandler->updateWealth(answer.data["Wealth"]); }

void heartBeats(const Answer& answer) {
    if (const auto told = readIfTold<CDInfo>(answer.data[CDInfo::kToldAs]))
        g_Self->kChatHandler->cdInfo = told;
    takeWealth(answer);
    const Value& environment = answer.data["GameEnvInfo"];
    if (!environment.has("ServTime")) return;
    // It is told in whole seconds. A clock that agrees goes on: set again, it would skip one now and then.
    const double now = environment["ServTime"].number() - kSecondsBehind;
    if (std::abs(now - serverNow()) > 1) g_Self->kTimeHandler->setServerTime(now);
}

void takeEnvironment(const Answer& answer) { g_Self->updateGameEnvInfo(answer.data); }

/// Since then it has become midnight, or the hour at which offers and fights begin anew.
bool isFromAnotherDay(double moment) {
    const Calendar calendar = serverCalendar();
    const std::int64_t then = Value(moment).whole(), now = Value(serverNow()).whole();
    return calendar.dayOf(then) != calendar.dayOf(now) ||
           calendar.dayOf(then - kRefreshTime) != calendar.dayOf(now - kRefreshTime);
}

void takeNewDay(const Answer& answer) {
    const double lastTold = g_GameData.GameEnvInfo.ServTime;
    g_Self->updateGameEnvInfo(answer.data["GameEnvInfo"]);
    takeWealth(answer);
    // Not all servers tell the whole game here, from the player's name on: a new game login does.
    if (!answer.data.has("BaseInfo") && isFromAnotherDay(lastTold)) g_WsMsgHandler->needLoginReq = true;
}

/// A day's end pays and takes without having been asked.
void takeBag(const Answer& answer) {
    for (const char* list : {"BagItemList", "BagEquipList", "HeroFragList", "EquipFragList"})
        if (answer.data.has(list)) g_GameData.store(list, answer.data[list]);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_BagItem);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_BagEquip);
}

void takeDailyTasks(const Answer& answer) {
    if (const Value& daily = answer.data["DailyTask"]; daily.isTable())
        g_Self->kDailyHandler->updateDailyTask(daily);
}

void takeNewLevel(const Answer& answer) {
    takeWealth(answer);
    g_Self->updateBaseInfo(answer.data["BaseInfo"]);
    g_Self->updateCapacityInfo(answer.data["CapacityInfo"]);
}

void refreshRedPoints(const Answer&) { g_Self->kRedPointHandler->refreshAll(); }

void takeRecords(const Answer& answer) {
    g_GameData.store("canGetBattleRecord", false);
    g_GameData.store("battleRecordList", answer.data["RecordList"]);
}

void showStatistics(const Answer& answer) {
    const auto type = readAs<EBattleType>(answer.asked["battleType"]);
    showBalanceData(answer.data["ResultInfo"], combatTypeOf(type), false);
}

const Acks registered = {
    {MSG_ID::WS_Common_HeartBeat_Ack, {heartBeats}},
    {MSG_ID::WS_Common_GetGameEnv_Ack, {takeEnvironment}},
    {MSG_ID::WS_SyncData_GameInfo_Ack,
     {takeNewDay, takeBag, storeFeatures, takeDailyTasks, tell(qyGameEvent::Event_NewDay),
      tell(qyGameEvent::Event_Activity_Ack), tell(qyGameEvent::Event_GmActivity_Ack), refreshRedPoints}},
    {MSG_ID::WS_SyncData_UpgradeInfo_Ack, {takeNewLevel}},
    {MSG_ID::WS_Common_DiamondExchange_Ack,
     {storeGiven({ExchangeInfo::kToldAs}), store("GoldTouchViolent", ""),
      changeToldBy([] { return showGoldenTouch.isShown(); }), refreshRedPoints,
      tell(qyGameEvent::Event_GoldTouch_Ack)}},
    {MSG_ID::WS_Common_BarCardExchange_Ack, {change, tell(qyGameEvent::Event_GoldTouch_Ack)}},
    {MSG_ID::WS_Common_ProcessTracking_Ack, {}},
    {MSG_ID::WS_Common_RecordList_Ack, {takeRecords, open(showBattleRecord, "RecordList")}},
    {MSG_ID::WS_Common_RecordInfo_Ack, {showStatistics}},
};

}  // namespace
