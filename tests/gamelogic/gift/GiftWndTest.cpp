/*
 * Opens the gift window at its tabs and checks which offer it shows, when an offer stops being
 * sold and when the window closes. Most cases are made by storing data in g_GameData, in some with
 * an event afterwards to have the window redrawn. Where the server has to agree, its role is
 * changed too. Which tabs exist is worked out from that data by giftTabs(), so a test has to store
 * it before it opens the window.
 */
#include "gamecore/player/gift/GiftTabs.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/gift/Openers.h"
#include "protocol/activity/Messages.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using namespace MSG_ID;

class GiftWndTest : public InGame {
protected:
    void openAt(EGiftType type) {
        showGiftWnd(giftTab(type));
        player.rest(0.5);
    }
    /// Marks the first packs with these states, on both sides.
    void setPacks(std::initializer_list<int> states) {
        // Starts from the server's list, so packs behind the given states keep theirs. There must
        // not be more states than packs, since the place isn't checked. In these tests 0 is still
        // to be bought, 1 can be claimed and 2 has been claimed.
        Value packs = game.role().game["VipInfo"]["NovicePack"];
        std::size_t place = 0;
        for (const int state : states) packs.changeItems()[place++].set("State", state);
        game.role().game.store("VipInfo.NovicePack", packs);
        g_GameData.store("VipInfo.NovicePack", packs);
    }
};

// With three packs claimed the window opens at the fourth. After the player goes back to the
// second, an update must not take them to the fourth again.
TEST_F(GiftWndTest, OpensAtTheFirstPackThatIsLeftAndStaysWhereThePlayerWent) {
    setPacks({2, 2, 2, 1});
    openAt(EGiftType::FirstBuy);
    EXPECT_EQ(player.read("lbTitle"), "王者礼包");
    player.tap("pack.2");
    EXPECT_FALSE(Traveller::find("btnBuy"));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Activity_Ack);
    EXPECT_EQ(player.read("btnClaim"), "已领取");
}

TEST_F(GiftWndTest, WhoLooksAtTheFirstPackAgainFindsTheWayToTheOthers) {
    setPacks({2, 0});
    openAt(EGiftType::FirstBuy);
    // Pack 1 is claimed and pack 2 isn't bought, so the buy button can only show if the second tap
    // really changed the pack.
    player.tapEach({"pack.1", "pack.2"});
    EXPECT_TRUE(Traveller::find("btnBuy"));
}

TEST_F(GiftWndTest, ARefusedClaimForgetsTheHeroThatItWasToPresent) {
    setPacks({1});
    openAt(EGiftType::FirstBuy);
    // Refuses the first claim only. The same button is tapped again to see that the hero appears
    // with the claim that succeeds.
    game.switches().refuseNext = EErrorCode::OfferEnded;
    player.tap("btnClaim");
    player.rest(0.5);
    EXPECT_FALSE(Traveller::seesWindow("qyPubGetHeroWnd"));
    player.tap("btnClaim");
    player.rest(0.5);
    EXPECT_TRUE(Traveller::seesWindow("qyPubGetHeroWnd"));
}

TEST_F(GiftWndTest, TheTabThatNamesTheWeekdayFollowsIt) {
    const std::string tab = fmt::format("tab{}", giftTab(EGiftType::DailyDirect));
    openAt(EGiftType::DailyDirect);
    const std::string today = player.read(tab);
    showGiftWnd.hide();
    player.rest(1);
    // Moves the clock on by one day until the end of the test. The window is closed before that,
    // so its tab is named anew at the next opening.
    const platform::ManualClock tomorrow(os_timenow() + kSecondsADay);
    openAt(EGiftType::DailyDirect);
    EXPECT_NE(player.read(tab), today);
}

TEST_F(GiftWndTest, AnOfferWhoseTimeIsUpIsNoLongerSold) {
    g_GameData.store(
        "VipInfo.GrowthGift",
        Value::record(
            {{"BuyRecordList", Value::list({Value::record(
                                   {{"GoodsId", 40025}, {"BuyCount", 0}, {"EndTm", serverNow() + 3}})})}}));
    showGrowthGift();
    player.rest(1);
    EXPECT_TRUE(dynamic_cast<Button&>(player.waitForControl("btnBuy")).isEnabled());
    player.rest(4);
    EXPECT_FALSE(dynamic_cast<Button&>(player.waitForControl("btnBuy")).isEnabled());
}

TEST_F(GiftWndTest, TabsFollowWhatIsOnOfferAtTheNextOpening) {
    const std::size_t before = giftTabs().size();
    showGiftWnd();
    player.rest(1);
    EXPECT_EQ(player.read("tab1"), "首充礼包");
    showGiftWnd.hide();
    player.rest(1);
    // Once the five packs are claimed their tab goes away, and what was the second tab moves up to
    // the first place.
    setPacks({2, 2, 2, 2, 2});
    EXPECT_EQ(giftTabs().size(), before - 1);
    showGiftWnd();
    player.rest(1);
    EXPECT_EQ(player.read("tab1"), "关羽礼包");
}

TEST_F(GiftWndTest, ClosesWhenTheDirectGiftThatItShowedIsOver) {
    openAt(EGiftType::DirectBuy);
    game.switches().dropNext = true;
    // No event follows, so the window has to notice by itself that its gift is gone.
    g_GameData.store("ActivityGm.DirectGift", Value::list());
    player.rest(2.5);
    EXPECT_FALSE(showGiftWnd.isShown());
}

TEST_F(GiftWndTest, TheRolesJubileeEndsInWords) {
    openAt(EGiftType::CreateDay);
    EXPECT_THAT(player.read("lbActivity"), testing::StartsWith("活动剩余："));
    // Storing alone changes nothing on the screen; the event makes the window read the time again
    // and put the closing words in place of the countdown.
    g_GameData.store("ActivityAct.CreateDayAward.ActLeftTm", 0);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Activity_Ack);
    EXPECT_EQ(player.read("lbActivity"), "活动已结束");
}

TEST_F(GiftWndTest, CoinsOfADrawThatIsOverArentSold) {
    // The level is raised in the server's role, so the activities have to be asked for again
    // before the client can know of them.
    game.role().game.BaseInfo.Level = 30;
    ask::WS_ActivityGm_GetData_Req();
    player.rest(0.5);
    showIconGiftWnd(ECommonAwardType::PrivilegeCoin);
    EXPECT_EQ(player.countRows(), 4);
    Value shownForADayMore = g_GameData["ActivityGm"]["RobTreasure"];
    Value& event = shownForADayMore.changeItems()[0];
    // Changes a copy of the inner record and sets it back whole. The event is now over for a
    // minute but still in the list.
    event.set("GmBaseInfo", Value(event["GmBaseInfo"]).set("ActEndTm", serverNow() - 60));
    // The two ways to be over: still listed with its end in the past, and not listed at all. Both
    // must give the toast and leave no window.
    for (const Value& left : {shownForADayMore, Value::list()}) {
        g_GameData.store("ActivityGm.RobTreasure", left);
        showIconGiftWnd(ECommonAwardType::TreasureCoin);
        EXPECT_EQ(player.toast(), "活动已结束");
        player.rest(5);
        EXPECT_FALSE(showIconGiftWnd.isShown());
    }
}

TEST_F(GiftWndTest, WhileBothPeakCardsRunTheServerIsAskedForTheAwardOfBoth) {
    Value cards = g_GameData["VipInfo"]["PeakCard"];
    for (Value& card : cards.member("GoodsList").changeItems())
        card.set("DailyAward", ClaimState::Taken).set("LeftDay", 20);
    // Makes sure of the premise: both cards run, yet the state of their common award still says 0.
    // Only then does the request below show that the client goes by the cards.
    ASSERT_EQ(cards["TwoPeakState"].integer(), 0) << "it is behind";
    g_GameData.store("VipInfo.PeakCard", cards);
    openAt(EGiftType::PeakCard);
    player.tap("both/btnGet");
    EXPECT_THAT(game.sent(WS_ActivityAct_PeakTwoCardAward_Req), SizeIs(1));
}

// Empty records stand for an answer that hasn't come. Opening each tab but the shop and tapping
// what is there must neither crash nor send an order.
TEST_F(GiftWndTest, SurvivesWithoutAnythingFromTheServer) {
    g_GameData.store("VipInfo", Value::record());
    g_GameData.store("ActivityAct", Value::record());
    showGiftWnd();
    player.rest(1);
    for (const EGiftType type : giftTabs()) {
        if (type == EGiftType::VipShop) continue;
        openAt(type);
        for (const char* button : {"btnBuy", "btnGet", "btnClaim"}) {
            // Not each tab has these buttons, so one is looked up first and tapped only if it
            // exists.
            if (const Node* found = Traveller::find(button)) player.tapAt(Traveller::middleOf(*found));
        }
    }
    EXPECT_THAT(game.sent(WS_Vip_CreateOrder_Req), SizeIs(0));
}

}  // namespace
