/*
 * Plants data in the client's store from which some fields are absent and checks what the windows
 * then offer, ask or send. Each case overwrites one or more paths with know, then looks for
 * controls or counts requests. A case that has already opened a window rests before planting, so
 * that an answer still on its way doesn't overwrite what was planted.
 */
#include "base/data/Json.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/battlepass/Events.h"
#include "gamelogic/battlepass/Openers.h"
#include "gamelogic/vip/Openers.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/Messages.h"
#include "testbed/home/tapEvent.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

/// Not all servers tell what the windows would like to show.
class UntoldFields : public AsVeteran {
protected:
    // The text has to be valid JSON, since the parsed result is dereferenced at once.
    static void know(const char* path, const char* json) { g_GameData.store(path, *readJson(json)); }
};

TEST_F(UntoldFields, AMealWithoutAPriceIsntBoughtUnasked) {
    know("ActivityAct.Tili", R"([{"StartHour": 9, "EndHour": 11, "State": 0, "AwardList": [[4, 0, 60]]}])");
    ask::WS_ActivityAct_TiliAdded_Req(1);
    EXPECT_THAT(game.sent(MSG_ID::WS_ActivityAct_TiliAdded_Req), IsEmpty());
    player.tap("btnYes");
    EXPECT_THAT(game.sent(MSG_ID::WS_ActivityAct_TiliAdded_Req), SizeIs(1));
}

TEST_F(UntoldFields, WhoHasPaidForTheBattlePassIsntOfferedItAgain) {
    showZhanlingWnd();
    player.rest(1);  // it asks a server that tells all
    know("ActivityZhanLing.BarMoney", R"({"Reach": 100, "LowAward": 0})");
    // The window stays open through both rounds: only the shop list changes, from empty to one
    // bought item, and the event makes the window look again. Unpaid comes first, so the button is
    // seen to exist before it must vanish.
    for (const bool isPaid : {false, true}) {
        know("VipInfo.VipShop", isPaid ? R"([{"GoodsId": 1030001, "BuyState": 1}])" : "[]");
        g_GameEventMgr->sendEvent(qyGameEvent::Event_ActivityZhanLing_Ack);
        EXPECT_EQ(player.find("btnBuy") != nullptr, !isPaid);
    }
}

TEST_F(UntoldFields, WhoeverHasSubscribedMayAskForTheAwards) {
    showVipBookWnd();
    player.rest(1);
    know("VipInfo.Subscribe", R"({"StartTime": 1, "EndTime": 9000000000})");
    player.tap("btnMonth");
    EXPECT_THAT(game.sent(MSG_ID::WS_Vip_SubscribeAward_Req), SizeIs(1));
}

TEST_F(UntoldFields, AwardsOfWhichNothingIsToldDontCall) {
    know("SeasonInfo", R"({"Season": 3, "StartTime": 1, "EndTime": 9000000000})");
    know("OfficeBaseInfo", R"({"OfficeId": 1042, "OfficeQuality": 5})");
    player.rest(2);
    EXPECT_FALSE(player.find("btnOffice/redDot"));
    tapEvent(player, "btnSeason");
    EXPECT_TRUE(player.seesWindow("qySeasonWnd")) << "not the month's award";
    EXPECT_FALSE(player.find("btnGift/redDot"));
}

}  // namespace
