/*
 * Trades, buys and draws on the pages of the activities' window, with a role whose few items and
 * 149 diamonds make each limit come soon. Most tests look at what the window allows before it
 * sends anything, then count the requests that went out. State is changed on the server through
 * change() and fetched by a request or an opening, or set in g_GameData where just the client's
 * own check matters.
 */
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamelogic/activity/Openers.h"
#include "localserver/Gains.h"
#include "protocol/activity/Messages.h"
#include "protocol/vip/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using namespace MSG_ID;
using enum ECommonAwardType;

constexpr int kLantern = 2040002, kTicket = 2042001, kFirstCharacter = 2043001;

/// Pages of the activities' window on which things are traded, bought and drawn.
class GmExchangeTest : public InGame {
protected:
    GmExchangeTest() {
        // Set in the constructor because googletest runs it before SetUp, so the switch is in
        // place when the game is started there.
        game.switches().prepareRole = [](Role& role) {
            giveAwards(role, {{Item, kLantern, 12},
                              {Item, kFirstCharacter, 3},
                              {Item, kFirstCharacter + 1, 1},
                              {Item, kTicket, 3}});
            role.game.Wealth.set(Diamond, 149);
        };
    }
    void openAt(const char* kind) {
        showGmActivityWnd(g_Self->kGmActivityHandler->getFirstTab(kind));
        player.rest(0.5);
    }
    /// As the server keeps it.
    void change(const char* kind, const std::function<void(Value& activity)>& by) {
        Value all = game.role().game["ActivityGm"][kind];
        by(all.isRecord() ? all : all.changeItems()[0]);
        game.role().game.store(fmt::format("ActivityGm.{}", kind), all);
    }
    static Value entry(const char* kind) { return g_GameData["ActivityGm"][kind][0]; }
    static int inBag(int item) { return g_Self->kBagItemHandler->getItemCountByTemplateId(item); }
    // Reads the offered count with its limit, such as "1/2", or nothing if the window for a single
    // exchange came up. It also closes that window, so the next row can be tapped.
    std::string most() {
        const bool isSingle = Traveller::seesWindow("qyItemBatchConfirmWnd");
        const std::string fraction = isSingle ? "" : player.read("edCount") + player.read("lbMost");
        player.pressBack();
        player.rest(0.5);
        return fraction;
    }
};

TEST_F(GmExchangeTest, AnOfferIsHadAsOftenAsItCanBePaidAndIsLeft) {
    openAt("ItemExchange");
    player.tapRow(0, "btnExchange");
    EXPECT_EQ(most(), "1/2") << "twelve lanterns, five each";
    player.tapRow(2, "btnExchange");
    EXPECT_EQ(most(), "") << "ten lanterns and 100 diamonds are enough for one: nobody asks how many";

    openAt("JiZiYouLi");
    player.tapRow(2, "btnExchange");
    EXPECT_EQ(most(), "") << "three of one character, one of the other";
    player.tapRow(0, "btnExchange");
    EXPECT_EQ(player.toast(), "所需的道具不足");

    change("MutualExchange", [](Value& activity) {
        Value& offer = activity.member("MutualExchangeDetail").changeItems()[3];
        // At a price of one character, three could be paid for, but 9 - 7 leaves two exchanges:
        // the smaller number is the limit.
        offer.set("LimitNum", 9).set("ExchangeNum", 7);
        offer.member("TemplateList").changeItems()[0].set("Count", 1);
    });
    openAt("MutualExchange");
    player.tapRow(3, "btnExchange");
    EXPECT_EQ(most(), "1/2") << "three characters, but two exchanges are left";
}

TEST_F(GmExchangeTest, AUsedUpOfferIsGreyUntilItComesBack) {
    const auto use = [&](int times) {
        change("MutualExchange", [&](Value& activity) {
            activity.member("MutualExchangeDetail").changeItems()[0].set("ExchangeNum", times);
        });
        // The page is already open, so the changed count has to be asked for; reopening is not
        // needed.
        ask::WS_ActivityGm_GetData_Req();
        player.rest(0.5);
    };
    openAt("MutualExchange");
    // Ten of ten used leaves 0 and a grey row; nine used must bring the colour back to the same
    // row.
    use(10);
    EXPECT_TRUE(player.row(0).isGrey());
    EXPECT_EQ(player.readRow(0, "lbLeft"), "剩余 0/10");
    use(9);
    EXPECT_FALSE(player.row(0).isGrey());
}

TEST_F(GmExchangeTest, OnlyABoxThatIsReachedIsClaimed) {
    openAt("ItemExchange");
    // Before the box is reached, a tap shows its contents and claims nothing.
    player.tap("box1/btnBox");
    player.rest(0.5);
    EXPECT_TRUE(Traveller::seesWindow("qyTreaSureBoxPreviewWnd"));
    player.pressBack();
    player.rest(0.5);
    change("ItemExchange", [](Value& activity) {
        activity.member("ThemeInfo").set("Count", 500).member("BoxList").changeItems()[0].set("State", 0);
    });
    ask::WS_ActivityGm_GetData_Req();
    player.rest(0.5);
    EXPECT_EQ(player.read("marker/lbCount"), "500");
    player.tap("box1/btnBox");
    player.rest(3);
    // The 149 diamonds from the start and 50 from the box. The next tap must not send a second
    // claim.
    EXPECT_EQ(g_GameData.Wealth[Diamond], 199);
    player.tap("box1/btnBox");
    player.rest(0.5);
    EXPECT_THAT(game.sent(WS_ActivityGm_GetThemeBox_Req), SizeIs(1));
}

TEST_F(GmExchangeTest, TheShopSellsWhatIsLeftToWhoCanPay) {
    openAt("LimitTimeShop");
    player.tapRow(0);
    player.tap("btnPlus");
    player.tap("btnSure");
    player.rest(0.5);
    // 280 is more than the 149 diamonds there are, so buying ends in a toast and the confirmation
    // stays open.
    EXPECT_EQ(player.read("lbTotal"), "280");
    player.tap("btnBuy");
    EXPECT_EQ(player.toast(), "钻石不足");
    player.tap("btnNo");
    Value over = entry("LimitTimeShop");
    // Changed in the client's data while the confirmation is open. The diamonds still fall short,
    // so the new toast shows that the period is checked first.
    over.set("GmBaseInfo", Value::record({{"ActStartTm", 1}, {"ActEndTm", 2}}));
    g_GameData.store("ActivityGm.LimitTimeShop", Value::list({over}));
    player.tap("btnBuy");
    EXPECT_EQ(player.toast(), "不在活动时间内") << "nobody needs diamonds for it any more";
    EXPECT_THAT(game.sent(WS_ActivityGm_LimitTimeShop_Req), SizeIs(0));
    showGmShopBuyConfirm.hide();

    // Uses up the first goods on the server; the opening that follows brings it to the client, and
    // the tap gets a toast in place of the confirmation.
    change("LimitTimeShop",
           [](Value& shop) { shop.member("GoodsList").changeItems()[0].set("ExchangeNum", 5); });
    openAt("LimitTimeShop");
    player.tapRow(0);
    EXPECT_EQ(player.toast(), "商品已售罄");
}

TEST_F(GmExchangeTest, WhatWasBoughtWhenTheConnectionBrokeIsNotOfferedAgain) {
    openAt("LimitTimeShop");
    player.tapRow(3);
    player.tap("btnSure");
    game.switches().hangUpNext = true;
    player.tap("btnBuy");
    player.rest(3);
    // 149 less 20: the server sold it although its answer was lost. The reconnected client must
    // show the new sum and close the question, or the player could buy twice.
    EXPECT_EQ(g_GameData.Wealth[Diamond], 129);
    EXPECT_FALSE(showGmShopBuyConfirm.isShown());

    openAt("ItemExchange");
    player.tapRow(4, "btnExchange");
    game.switches().hangUpNext = true;
    player.tap("btnSure");
    player.rest(3);
    // Twelve lanterns less four. The eight left pay for only one exchange at five each, so the
    // next offer opens the window for a single one and leaves three.
    EXPECT_EQ(inBag(kLantern), 8);
    EXPECT_FALSE(showItemBatchWnd.isShown());
    player.tapRow(0, "btnExchange");
    game.switches().hangUpNext = true;
    player.tap("panel/btnExchange");
    player.rest(3);
    EXPECT_EQ(inBag(kLantern), 3);
    EXPECT_FALSE(showItemBatchConfirmWnd.isShown());
}

TEST_F(GmExchangeTest, GoodsAreDescribedByTheirKind) {
    const auto show = [&](Award award) {
        const Value goods =
            Value::record({{"Index", 1}, {"SalePrice", 50}, {"AwardList", awardList({award})}});
        // Three at 50 each give the total of 150 read below.
        showGmShopBuyConfirm(goods, 151, 3);
        player.rest(0.3);
    };
    const auto isThere = [](const char* line) { return Traveller::find(line) != nullptr; };
    // Fragments of a hero already owned are counted towards the next star, those of another
    // towards putting the hero together.
    const int owned = g_GameData.HeroList.begin()->id();
    show({HeroFrag, owned, 5});
    EXPECT_THAT(player.read("lbNeed"), testing::StartsWith("升星所需碎片："));
    EXPECT_EQ(player.read("lbTotal"), "150");
    show({HeroFrag, 4001, 5});
    EXPECT_THAT(player.read("lbNeed"), testing::StartsWith("合成所需碎片："));
    show({Item, 1020101, 1});
    EXPECT_TRUE(isThere("lbMain") && isThere("lbFates")) << "equipment";
    show({Gold, 0, 500});
    EXPECT_FALSE(isThere("lbMain") || isThere("lbFates") || isThere("lbNeed") || isThere("spRarity"));
}

TEST_F(GmExchangeTest, ThreeEqualSymbolsWinAndANewCardLosesNothing) {
    openAt("ScratchCard");
    // Fixes the draw, so that the three fields scratched below win.
    game.switches().seed = 7;
    // The second tap on card.1 must cost nothing: four taps make three requests and use the three
    // tickets.
    for (const char* field : {"card.1", "card.2", "card.1", "card.3"}) {
        player.tap(field);
        player.rest(0.5);
    }
    player.tap("card.4");
    EXPECT_EQ(player.toast(), "刮刮券不足");
    EXPECT_THAT(game.sent(WS_ActivityGm_ScratchCard_Req), SizeIs(3));
    const auto isWon = [] {
        return g_GameData["ActivityGm"]["ScratchCard"][0]["ScratchPrize"].entryWith("State", 1).isRecord();
    };
    EXPECT_TRUE(isWon());
    EXPECT_EQ(inBag(kTicket), 0);

    // Adds up what a prize may be paid in, so the test need not know which one was won. Fragments
    // count by the length of their list.
    const auto worth = [&] {
        return g_GameData.Wealth[Gold] + g_GameData.Wealth[BarMoney] + g_GameData.Wealth[Diamond] +
               static_cast<double>(g_GameData.HeroFragList.size());
    };
    const double before = worth();
    player.tapEach({"btnReset", "btnYes"});
    player.rest(1);
    // A reset that took 50 and paid nothing would leave exactly before - 50; anything above that
    // comes from the prize.
    EXPECT_GT(worth(), before - 50) << "the prize came with the new card";
    EXPECT_FALSE(isWon());
    EXPECT_EQ(player.read("lbReset"), "剩余重置次数：2/3");
    player.tap("btnReset");
    EXPECT_EQ(player.toast(), "这张卡还没有刮开") << "nobody pays for another like it";

    // Uses up the resets on the server. This toast now goes before the one about the unscratched
    // card, which is still true.
    change("ScratchCard", [](Value& cards) { cards.set("ResetCount", cards["ResetMax"]); });
    ask::WS_ActivityGm_GetData_Req();
    player.rest(0.5);
    player.tap("btnReset");
    EXPECT_EQ(player.toast(), "重置次数已用完") << "tomorrow, too";
}

TEST_F(GmExchangeTest, TheCodeOpensOneBoxATryAndStaysSet) {
    openAt("CipherBox");
    player.tap("wheel1/btnDown");
    player.tap("btnOpen");
    player.rest(2);
    // One step down from 1 comes out at 5, so the wheel goes round.
    EXPECT_EQ(game.sent(WS_ActivityGm_CipherBox_Req).back()["Cipher"], Value::list({5, 1, 1, 1}));
    EXPECT_EQ(player.toast(), "好可惜啊，差一点就成功了，不要灰心，再接再厉吧！");
    // Five steps up are a full turn and end at 5 again. The code must then outlast a visit to
    // another tab.
    for (int turn = 0; turn < 5; ++turn) player.tap("wheel1/btnUp");
    openAt("Notice");
    openAt("CipherBox");
    player.tap("btnOpen");
    player.rest(1);
    EXPECT_EQ(game.sent(WS_ActivityGm_CipherBox_Req).back()["Cipher"], Value::list({5, 1, 1, 1}));

    const double before = g_GameData.Wealth[Diamond];
    // The right code, sent past the wheels as the third and last try; its box pays 100 diamonds.
    ask::WS_ActivityGm_CipherBox_Req(271, Value::list({1, 5, 4, 2}));
    player.rest(3);
    EXPECT_EQ(g_GameData.Wealth[Diamond], before + 100);
    EXPECT_EQ(player.read("lbTries"), "剩余次数：0/3");
    player.tap("btnOpen");
    // The tap without tries left sends nothing, so three requests remain.
    EXPECT_THAT(game.sent(WS_ActivityGm_CipherBox_Req), SizeIs(3));
    EXPECT_EQ(player.read("btnOpen"), "今日次数已用完");

    change("CipherBox", [](Value& cipher) {
        Value boxes = cipher["BoxList"];
        // With every box open the button must say so, although the tries are used up as well: that
        // text goes first.
        for (Value& box : boxes.changeItems()) box.set("State", 1);
        cipher.set("BoxList", boxes);
    });
    ask::WS_ActivityGm_GetData_Req();
    player.rest(0.5);
    EXPECT_EQ(player.read("btnOpen"), "宝箱已全部开启") << "tomorrow, too";
}

TEST_F(GmExchangeTest, TheFundAsksForItsVipLevelAndDiamonds) {
    openAt("Fund");
    player.tap("btnBuy");
    EXPECT_EQ(player.toast(), "VIP2才能购买");
    // Raised in the client alone, which is enough for the window's own check to pass on from the
    // level to the diamonds. Neither tap sends a request.
    g_GameData.BaseInfo.VipLevel = 2;
    player.tap("btnBuy");
    EXPECT_EQ(player.toast(), "钻石不足");
    EXPECT_EQ(player.readRow(0, "btnGet"), "购买后领取");
    EXPECT_THAT(game.sent(WS_ActivityGm_FundBuy_Req), SizeIs(0));
}

TEST_F(GmExchangeTest, ADirectGiftIsSoldSoManyTimes) {
    constexpr int kSoldOnce = 60004;
    const auto buy = [&] {
        ask::WS_Vip_CreateOrder_Req(kSoldOnce);
        player.rest(1);
    };
    buy();
    // The first order is confirmed and counted; the second is refused by the server, whose error
    // number ends the toast.
    player.tap("btnYes");
    player.rest(2);
    EXPECT_EQ(entry("DirectGift")["GoodsList"].entryWith("GoodsId", kSoldOnce)["BuyCount"], Value(1));
    EXPECT_GT(g_Self->kGmActivityHandler->getDirectGiftLeftTime(), 0);
    buy();
    EXPECT_EQ(player.toast(), "该礼包已购买或已过期！[27202]");
}

}  // namespace
