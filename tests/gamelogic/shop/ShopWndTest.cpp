/*
 * Plays through the mystery shop and the exchange window against the local server, comparing the
 * client's copy of the data, the money and the texts on screen. The shop fixture gives the role
 * its money, then opens the shop and waits, so its tests start with loaded offers. Several tests
 * change only the server's role, clock or seed to make the client's view out of date. The exchange
 * tests use the plain game fixture and set their data themselves.
 */
#include "base/event/qyGameEvent.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "gamelogic/shop/Openers.h"
#include "localserver/Calendar.h"
#include "protocol/shop/Messages.h"
#include "tables/shop/ShopEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

class ShopWndTest : public InGame {
protected:
    void SetUp() override {
        // The hook has to be in place before InGame::SetUp() runs. Later sums count on the 300 it
        // gives, as in 300 less the price of the goods.
        game.switches().prepareRole = [](Role& role) {
            for (const auto money : {ECommonAwardType::Soul, ECommonAwardType::Diamond})
                role.game.Wealth.set(money, 300);
        };
        InGame::SetUp();
        showShopWnd(EShopTab::Mystery);
        player.waitForWindow("qyShopWnd");
        player.rest(1);
    }

    const ShopInfo& shop() { return *g_Self->kShopHandler->getShopData(EShopType::Mystery); }
    void buyFirst() {
        player.tapRow(0);
        player.tap("btnBuy");
        player.rest(1);
    }
    void renew() {
        player.tap("btnRefresh");
        player.rest(0.5);
        // A cheap renewal goes through without a question, so the button is tapped only if one has
        // come up.
        if (g_MessageBox.isAsking()) player.tap("btnYes");  // for the dear ones
        player.rest(1);
    }
};

TEST_F(ShopWndTest, AsksOnceForAllShops) {
    player.tapEach({"tab1", "tab3"});
    // The request sent when the fixture opened the shop is the one counted, so the two tabs may
    // add none.
    EXPECT_THAT(game.sent(MSG_ID::WS_Shop_GetShopItems_Req), SizeIs(1));
}

TEST_F(ShopWndTest, SellsEachOfferOnce) {
    const ShopItem goods = shop().ItemList.front();
    buyFirst();
    ASSERT_TRUE(shop().ItemList.front().IsSold);
    player.rest(3);
    player.tapRow(0);
    EXPECT_FALSE(player.seesWindow("qyShopBuyConfirmWnd"));

    const double soul = g_GameData.Wealth[ECommonAwardType::Soul];
    // Sends the purchase past the window, which no longer offers it, to see that the server
    // refuses it as well and takes no money.
    g_WsMsgHandler->wsPackMsg(
        Value::record({{"ShopType", toValue(EShopType::Mystery)}, {"ShopItemIndex", goods.ShopIndex}}),
        MSG_ID::WS_Shop_Buy_Req);
    player.rest(1);
    EXPECT_EQ(player.toast(), "该商品已售出或已更换！[27101]");
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Soul], soul);
}

TEST_F(ShopWndTest, AQuestionGoesWithItsOfferAndStaysWhereOnlyMoneyLacked) {
    player.tapRow(0);
    // Only the server's role loses the money, and only after the question is open. The client
    // still believes it can pay, sends the request and is refused, which must leave the question
    // standing.
    game.role().game.Wealth.set(shop().ItemList.front().Price.awardType, 0);
    player.tap("btnBuy");
    player.rest(1);
    EXPECT_TRUE(player.seesWindow("qyShopBuyConfirmWnd"));

    ManualServerClock clock;
    // A new day and another seed replace the offers, so the same button now asks for goods that
    // are gone, and the question must close.
    clock.now += kSecondsADay;
    game.switches().seed = 2;
    player.tap("btnBuy");
    player.rest(1);
    EXPECT_EQ(player.toast(), "该商品已售出或已更换！[27101]");
    EXPECT_FALSE(player.seesWindow("qyShopBuyConfirmWnd"));
}

TEST_F(ShopWndTest, ALostAnswerLosesNeitherGoodsNorMoney) {
    const ShopItem goods = shop().ItemList.front();
    // Set just before the purchase, so that it is the answer to this request that gets lost.
    game.switches().hangUpNext = true;
    buyFirst();
    player.rest(10);
    EXPECT_TRUE(shop().ItemList.front().IsSold) << "bought, though nobody said so";
    EXPECT_EQ(g_GameData.Wealth[goods.Price.awardType], 300 - goods.Price.awardCount);
}

TEST_F(ShopWndTest, ANewDaysRenewalsAreCheapAgainWhileTheShopStandsOpen) {
    ManualServerClock clock;
    // A minute before the next midnight: the three renewals still belong to the old day, and
    // adding 60 seconds below crosses into the new one.
    clock.now = startOfDay(serverDay() + 1) - 60;
    player.rest(15);
    for (int renewal = 0; renewal < 3; ++renewal) renew();
    EXPECT_EQ(shop().RefreshCount, 3);
    clock.now += 60;
    player.rest(15);
    EXPECT_EQ(shop().RefreshCount, 0);
}

TEST_F(ShopWndTest, EachRenewalOfADayCostsMoreUntilTheLast) {
    std::vector<double> diamonds;
    std::vector<std::string> prices;
    for (int renewal = 0; renewal < 4; ++renewal) {
        // Read before renewing, so each entry is the price of the renewal that follows. From 300
        // diamonds, the prices 20, 20, 50 and 50 leave 280, 260, 210 and 160.
        prices.push_back(player.read("price/lbHave"));
        renew();
        diamonds.push_back(g_GameData.Wealth[ECommonAwardType::Diamond]);
    }
    EXPECT_THAT(diamonds, testing::ElementsAre(280, 260, 210, 160));
    EXPECT_THAT(prices, testing::ElementsAre("20", "20", "50", "50")) << "of the next one, on its button";
    EXPECT_EQ(shop().RefreshCount, 4);
}

TEST_F(ShopWndTest, ChangesItsOffersAtTheHour) {
    ManualServerClock clock;
    clock.now += kSecondsADay;
    game.switches().seed = 2;
    // Takes a copy, because shop() returns a reference into data that the answer will change.
    const auto before = toValue(shop());
    ask::WS_Shop_GetShopItems_Req();
    player.rest(1);
    EXPECT_FALSE(toValue(shop()) == before);
}

using GoldenTouchWndTest = InGame;

TEST_F(GoldenTouchWndTest, APriceThatRisesUnderTheFingerIsAskedForOnce) {
    // The role on the server and the client's data get the same values, so that the price shown
    // and the price charged start from the same state.
    for (GameData* data : {&game.role().game, &g_GameData}) {
        data->BaseInfo.VipLevel = 15;
        data->Wealth.set(ECommonAwardType::Diamond, 1000);
        data->Wealth.set(ECommonAwardType::Tili, 0);
    }
    showGoldenTouch(EExchangeType::Tili);
    player.rest(1);
    std::vector<double> paid;
    std::vector<std::string> questions;
    for (int time = 0; time < 5; ++time) {
        // The payment is measured as the difference around one use, including an answered
        // question.
        const double before = g_GameData.Wealth[ECommonAwardType::Diamond];
        player.tap("btnUse");
        player.rest(0.5);
        if (g_MessageBox.isAsking()) {
            questions.push_back(player.read("txt"));
            player.tap("btnYes");
            player.rest(0.5);
        }
        paid.push_back(before - g_GameData.Wealth[ECommonAwardType::Diamond]);
    }
    // The question comes only when the price goes up: the third use rises from 50 to 100 and the
    // fifth from 100 to 150, while the second and fourth repeat a price and the first asks
    // nothing.
    EXPECT_THAT(paid, testing::ElementsAre(50, 50, 100, 100, 150));
    EXPECT_THAT(questions,
                testing::ElementsAre(testing::HasSubstr("100钻石"), testing::HasSubstr("150钻石")));
}

TEST_F(GoldenTouchWndTest, TheFactorGoesWithTheResult) {
    showGoldenTouch(EExchangeType::Gold);
    player.waitForWindow("qyGoldenTouchWnd");
    // The factor is stored before the event, which makes the window read it.
    g_GameData.store("GoldTouchViolent", Value::record({{"Violent", 10}}));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_GoldTouch_Ack);
    player.rest(0.6);
    EXPECT_EQ(player.read("lbFactor"), "10倍暴击");
    player.rest(2.5);
    EXPECT_FALSE(player.find("lbFactor"));
}

TEST_F(GoldenTouchWndTest, ItsLimitRisesWithTheVipLevelAndReturnsWithTheDay) {
    // Four uses of a limit of four leave 0. VIP level 1 raises the limit to 6, leaving 6 - 4 = 2,
    // and the new day clears the count, leaving 6.
    g_GameData.store("ExchangeInfo", Value::record({{"GoldCount", 4}}));
    showGoldenTouch(EExchangeType::Gold);
    player.waitForWindow("qyGoldenTouchWnd");
    EXPECT_EQ(player.read("lbTimes"), "剩余次数：0/4");
    g_GameData.BaseInfo.VipLevel = 1;
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Diamond);
    EXPECT_EQ(player.read("lbTimes"), "剩余次数：2/6");
    g_GameData.store("ExchangeInfo", Value::record());
    g_GameEventMgr->sendEvent(qyGameEvent::Event_NewDay);
    EXPECT_EQ(player.read("lbTimes"), "剩余次数：6/6");
}

}  // namespace
