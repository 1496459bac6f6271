/*
 * Buys goods through the running client and compares diamonds, fragments and gift records before
 * and after. An order puts a question on the screen, and the goods come after btnYes; the rests
 * give requests and answers time to pass. Some tests spoil the next answer through the switches of
 * game, or restart the client, and expect the goods nevertheless. Others send requests past the
 * windows, so that the server's own refusal is tested as well.
 */
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/vip/Openers.h"
#include "localserver/ServerTime.h"
#include "protocol/records/VipInfo.h"
#include "protocol/vip/Messages.h"
#include "testbed/Road.h"
#include "tests/gamelogic/InGame.h"

namespace {

using enum ECommonAwardType;
using testing::SizeIs;

constexpr int kSmallPack = 1000060, kHeroGift = 40006, kLevelGift = 40025, kLaterLevelGift = 40026;

class PurchaseTest : public InGame {
protected:
    static double diamonds() { return g_GameData.Wealth[Diamond]; }
    // Leaves the question unanswered, so that a test can read it or set a switch before it taps.
    void order(int goodsId) {
        qyChannelUtil_Pay::onPayWithMoney(goodsId);
        player.rest(1);
    }
    void buy(int goodsId) {
        order(goodsId);
        player.tap("btnYes");
        player.rest(1);
    }
};

TEST_F(PurchaseTest, BringsItsGoodsOnlyWhenItIsPaid) {
    const double before = diamonds();
    order(kSmallPack);
    EXPECT_TRUE(player.seesText("不会收取任何费用"));
    player.tap("btnNo");
    // Long enough for a wrongly granted pack to arrive before the diamonds are compared.
    player.rest(12);
    EXPECT_EQ(diamonds(), before);
    // The declined order hasn't used up the bonus of the first time: this one still brings 120,
    // the next one 78.
    buy(kSmallPack);
    EXPECT_EQ(diamonds(), before + 120) << "twice as many the first time";
    player.rest(3);
    buy(kSmallPack);
    EXPECT_EQ(diamonds(), before + 120 + 78);
}

TEST_F(PurchaseTest, WhatWasPaidArrivesAfterALostAnswerOrARestart) {
    const double before = diamonds();
    order(kSmallPack);
    // Set between the order and btnYes, so that it strikes what the tap sends and not the order
    // before it.
    game.switches().hangUpNext = true;
    player.tap("btnYes");
    player.rest(30);
    EXPECT_EQ(diamonds(), before + 120);

    order(kSmallPack);
    game.switches().dropNext = true;
    player.tap("btnYes");
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"loading", "city"});
    player.rest(25);
    EXPECT_EQ(diamonds(), before + 120 + 78);
}

TEST_F(PurchaseTest, AHeroGiftIsClaimedAfterwardsAndOnlyOnce) {
    // A hero without an entry in the list counts as 0 fragments.
    const auto frags = [] {
        const FragEntry* held = g_GameData.HeroFragList.find(2002);
        return held ? held->Count : 0;
    };
    const int before = frags();
    buy(kHeroGift);
    EXPECT_EQ(frags(), before);
    ask::WS_Vip_LimitAward_Req(kHeroGift);
    player.rest(3);
    const int claimed = frags();
    EXPECT_GT(claimed, before) << "the player has the hero already";
    ask::WS_Vip_LimitAward_Req(kHeroGift);
    player.rest(3);
    EXPECT_EQ(frags(), claimed);
    // Once claimed, the gift can't even be ordered: a toast comes in place of the question.
    order(kHeroGift);
    EXPECT_EQ(player.toast(), "该礼包已购买或已过期！[27202]");
}

TEST_F(PurchaseTest, AProlongedSubscriptionBringsTheAwardsOfBothMonths) {
    constexpr int kSubscription = 50001, kMonthAward = 1280;
    const double before = diamonds();
    buy(kSubscription);
    player.rest(5);
    showVipLevelUpWnd.hide();
    buy(kSubscription);
    // One request fetches what both purchases have brought, 2 * 1280 = 2560 diamonds.
    ask::WS_Vip_SubscribeAward_Req(Subscription::Month);
    player.rest(1);
    EXPECT_EQ(diamonds(), before + 2 * kMonthAward);
}

TEST_F(PurchaseTest, GrowthGiftsAreOfferedOneAfterTheOther) {
    const auto offered = [](int goodsId) { return g_Self->kVipHandler->getBuyRecord(goodsId).has_value(); };
    // Both copies of the level are raised, the client's and the server's, since this change passes
    // through no message that would bring them into line.
    g_GameData.BaseInfo.Level = game.role().game.BaseInfo.Level = 15;
    player.rest(3);
    EXPECT_TRUE(offered(kLevelGift) && !offered(kLaterLevelGift));
    buy(kLevelGift);
    player.rest(3);
    EXPECT_EQ(g_Self->kVipHandler->getBuyRecord(kLevelGift).value().BuyCount, 1);
    EXPECT_TRUE(offered(kLaterLevelGift));
}

TEST_F(PurchaseTest, AGrowthGiftThatIsntGrantedIsAskedForEverMoreSeldomAndBlocksNothing) {
    const auto asked = [&] {
        return std::ranges::count(game.sent(MSG_ID::WS_Vip_ActivateGrowthGift_Req), kLevelGift,
                                  [](const Value& request) { return request["GoodsId"].integer(); });
    };
    const auto before = asked();
    ManualServerClock clock;
    for (int second = 0; second < 75; ++second) {
        // Wiping the record each second makes every grant look as if it had not arrived, which
        // keeps the client asking.
        g_GameData.store("VipInfo.GrowthGift", Value());
        ++clock.now;
        player.rest(1);
        EXPECT_FALSE(g_WsMsgHandler->circle.isShown());
    }
    // The pauses double: 10, 20 and 40 seconds. One more doubling would fall at 150 seconds,
    // beyond the 75 played here.
    EXPECT_EQ(asked() - before, 4) << "at once, and 10, 30 and 70 seconds later";
}

TEST_F(PurchaseTest, TheAwardsOfASubscriptionSayThatThereIsNone) {
    showVipBookWnd();
    for (const auto* award : {"btnMonth", "btnDaily"}) {
        player.tap(award);
        EXPECT_EQ(player.toast(), "尚未订阅");
        player.rest(3);
    }
    // The client knows by itself that there is no subscription, so neither button reaches the
    // server.
    EXPECT_THAT(game.sent(MSG_ID::WS_Vip_SubscribeAward_Req), SizeIs(0));
}

}  // namespace
