/*
 * Checks the bag and the windows that open from it: boxes and keys, selling, batches, exchanges
 * and the ways to get an item. Each test enters the game itself, usually with a role whose bag is
 * filled beforehand, and then taps its way through. Several of them count requests or look at the
 * server's role, to tell a refusal by the window from one by the server.
 */
#include "base/data/Json.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/bag/Events.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"
#include "protocol/bag/Messages.h"
#include "tables/common/Award.h"
#include "tests/gamelogic/InGame.h"

using testing::IsEmpty;
using testing::SizeIs;

namespace {

using namespace MSG_ID;
using enum ECommonAwardType;

constexpr int kChest = 3020101, kHeroChest = 3050302, kHeroKey = 3050100, kChestKey = 3020100,
              kJade = 2063804, kGiftCard = 2041901, kSword = 1040101;

class Bag : public InGame {
protected:
    // Left empty so that nobody enters the game before the test has chosen its items.
    void SetUp() override {}

    void enterWith(std::vector<ItemEntry> items) {
        // Must be set before enterGame(), which makes use of it. The items are captured by value,
        // as the function is kept in the switches. Earning the negative of the diamonds held
        // brings them to exactly zero.
        game.switches().prepareRole = [=](Role& role) {
            role.game.BagItemList.clear();
            for (const ItemEntry& item : items) role.game.BagItemList.put(item);
            role.earn(Diamond, -role.game.Wealth[Diamond]);
        };
        game.enterGame();
    }
    void openItems() { player.tapEach({"menuBag", "tab2"}); }
    // Reads the client's bag; a stack that doesn't exist counts as 0.
    static int held(int id) {
        const ItemEntry* stack = g_GameData.BagItemList.find(id);
        return stack ? stack->Count : 0;
    }
};

TEST_F(Bag, AnEmptyOneWithoutCapacityShowsSlotsAndNoWarning) {
    enterWith({});
    openItems();
    EXPECT_FALSE(player.find("lbCapacity"));
    EXPECT_EQ(player.countRows(), 20);
    EXPECT_TRUE(player.find("layerEmpty"));
    EXPECT_FALSE(player.find("spriteWarn"));
    player.tap("subTab2");
    EXPECT_EQ(player.countRows(), 0);
}

TEST_F(Bag, OfAServerThatNamesACapacityItCountsStacksAndWarnsFromAHalf) {
    enterWith({{{kChest, 99}}, {{kJade, 99}}});
    // Two stacks of 99 count as 2, not 198. Two of four is the half at which the warning begins.
    g_GameData.CapacityInfo.Bag = 4;
    openItems();
    EXPECT_EQ(player.read("lbCapacity"), "道具容量：2/4");
    EXPECT_TRUE(player.find("spriteWarn"));
}

TEST_F(Bag, BoxesWithoutKeysAreNotSent) {
    enterWith({{{kChest, 5}}});
    openItems();
    // Without a key the most that can be opened is 0, and the confirmation tells which key lacks
    // instead of sending a count of 0.
    player.tapEach({"btnOpen", "btnMax", "btnSure"});
    EXPECT_EQ(player.read("edCount"), "0");
    EXPECT_EQ(player.toast(), "青铜钥匙不足");
    EXPECT_THAT(game.sent(WS_Bag_OpenBox_Req), IsEmpty());
}

TEST_F(Bag, ASingleBoxWithoutItsKeyIsNotSentEither) {
    enterWith({{{kChest, 1}}});
    openItems();
    // One box needs no window for the count, so this path has to check for the key on its own.
    player.tap("btnOpen");
    EXPECT_EQ(player.toast(), "青铜钥匙不足");
    EXPECT_THAT(game.sent(WS_Bag_OpenBox_Req), IsEmpty());
}

TEST_F(Bag, ARefusedOpeningTakesNothing) {
    enterWith({{{kChest, 1}}, {{kChestKey, 1}}});
    openItems();
    // The key is there, so the request does go out, and it is the server that refuses.
    game.switches().refuseNext = EErrorCode::NotOffered;
    player.tap("btnOpen");
    player.rest(1);
    EXPECT_THAT(game.sent(WS_Bag_OpenBox_Req), SizeIs(1));
    EXPECT_EQ(held(kChest), 1);
}

TEST_F(Bag, ATypedCountStaysWithinTheStack) {
    enterWith({{{kJade, 40}}});
    openItems();
    player.tap("btnSell");
    player.type("edCount", "99999");
    // The input is cut to the 40 held, which are worth 2亿.
    EXPECT_EQ(player.read("edCount"), "40");
    EXPECT_EQ(player.read("lbTotalPrice"), "2亿");
    // Two strokes remove both digits of 40; otherwise 25 would be added behind them.
    for (int digit = 0; digit < 2; ++digit) engine::Stage::instance().pressKey(engine::Key::Backspace);
    player.type("edCount", "25");
    EXPECT_EQ(player.read("edCount"), "25");
}

TEST_F(Bag, TheLastKeyClosesTheChoiceAndBringsTheHero) {
    enterWith({{{kHeroChest, 3}}, {{kHeroKey, 1}}});
    openItems();
    player.tap("btnOpen");
    player.waitForWindow("qyItemCanSelectWnd");
    // Row 2 holds the hero with id 2003. One of three chests is used with the sole key, so the
    // window has nothing left to offer and closes.
    player.tapRow(2, "icon");
    player.tapEach({"btnSure", "btnYes"});
    player.rest(1);
    EXPECT_TRUE(g_GameData.HeroList.find(2003));
    EXPECT_EQ(held(kHeroChest), 2);
    EXPECT_FALSE(showItemCanSelcetWnd.isShown());
}

TEST_F(Bag, ABatchIsWorthAHundredMillionAtMost) {
    enterWith({{{kJade, 20}}, {{kChest, 1}}, {{kGiftCard, 1}}});
    openItems();
    player.tap("btnBatchSell");
    player.waitForWindow("qyBagBatchWnd");
    ASSERT_EQ(player.countRows(), 2) << "gift cards can't be sold";
    // Forty jades sell for 2亿, so these twenty come to 1亿, which is just the limit, and no second
    // item fits beside them.
    player.tapRow(1, "tick");
    player.tapRow(0, "icon");
    EXPECT_EQ(player.toast(), "出售总价不能超过一亿金币");
    EXPECT_EQ(player.read("lbMoney"), "1亿");
    // The third tab starts without a choice, so confirming there is refused.
    player.tapEach({"tab3", "btnSure"});
    EXPECT_EQ(player.toast(), "请先选择道具");
}

TEST_F(Bag, ASaleOfMoreThanIsHeldSellsNothing) {
    enterWith({{{kJade, 2}}, {{kChest, 1}}});
    // The jades alone could be sold, but two chests are asked for and one is held: the sale fails
    // as a whole.
    ask::WS_Bag_SaleItem_Req(*readJson("[[2063804, 2], [3020101, 2]]"));
    player.rest(1);
    EXPECT_TRUE(game.role().game.BagItemList.find(kJade));
}

TEST_F(Bag, NothingIsBoughtWithoutDiamonds) {
    enterWith({});
    showItemBatchWnd(EBatchType::E_BARMONEY, 1);
    player.tap("btnSure");
    // Both the chosen count and the most that can be bought are 0, and the lack is told before any
    // question to confirm.
    EXPECT_EQ(player.read("edCount") + player.read("lbMost"), "0/0");
    EXPECT_EQ(player.toast(), "钻石不足");
    EXPECT_FALSE(player.seesWindow("qyMessageNewBoxWnd"));
}

TEST_F(Bag, AMutualExchangeShowsItsGainsAndCarriesItsCount) {
    enterWith({});
    showItemBatchWnd(
        EBatchType::E_MutualExchange,
        *readJson(R"({"Index": 3, "TemplateList": [{"Type": 21, "Id": 2030001, "Count": 2}], "ExchangeList": [
        {"Type": 21, "Id": 2030001, "Count": 1}, {"Type": 1, "Id": 0, "Count": 500}]})"),
        7, 42);
    // Seven is the most allowed. That takes 2 × 7 = 14 and brings 1 × 7 and 500 × 7 = 3500.
    player.tap("btnMax");
    EXPECT_TRUE(player.find("goods2"));
    EXPECT_EQ(player.read("lbCount"), "银锭×14 → 银锭×7、金币×3500");
    player.tap("btnSure");
    EXPECT_FALSE(showItemBatchWnd.isShown());
    const auto sent = game.sent(MSG_ID::WS_ActivityGm_MutualExchange_Req);
    ASSERT_EQ(sent.size(), 1U) << "who has seen what goes and comes isn't asked again";
    EXPECT_EQ(sent[0]["Count"].integer(), 7);
}

TEST_F(Bag, AnItemWithoutASourceHasOneRowThatLeadsNowhere) {
    enterWith({});
    showGetWayWnd(kHeroKey);
    player.waitForWindow("qyGetWayWnd");
    EXPECT_EQ(player.countRows(), 1);
    EXPECT_EQ(player.readRow(0, "lbWay"), "敬请期待");
    EXPECT_FALSE(player.find("btnGo"));
}

TEST_F(Bag, WhatTheLegionsWarBringsNamesIt) {
    constexpr int kFromLegionWar = 2053901;
    enterWith({});
    showGetWayWnd(kFromLegionWar);
    player.waitForWindow("qyGetWayWnd");
    // The row is looked up by its text, and finding it without an exception is the whole check.
    EXPECT_NO_THROW(player.row("军团战"));
}

TEST_F(Bag, ALevelThatIsNotReachedKeepsTheWaysOpen) {
    enterWith({});
    showGetWayWnd(kSword);
    player.waitForWindow("qyGetWayWnd");
    // The new role hasn't reached this level, so the tap brings a toast and the window stays for
    // another choice.
    player.tapRow("噩梦", "btnGo");
    EXPECT_EQ(player.toast(), getStringTable(10182));
    EXPECT_TRUE(showGetWayWnd.isShown());
}

TEST_F(Bag, FragmentsAreNotTakenForTheWholePiece) {
    // Opens the window for the same id with a different need and joins name and count into one
    // text to compare.
    const auto read = [this](const Award& need) {
        showGetWayWnd(kSword, nullptr, need);
        player.waitForWindow("qyGetWayWnd");
        return player.read("lbItemName") + " " + player.read("lbCount");
    };
    const Award piece{Item, kSword, 1};
    enterWith({});
    EXPECT_EQ(read(piece), "紫电剑 拥有：0");
    EXPECT_EQ(read({EquipFrag, kSword, 20}), "紫电剑碎片 拥有：0/20");
    g_GameData.EquipFragList.put({kSword, 3});
    // The whole piece is asked for, but as soon as fragments are held the window counts those,
    // here 3 of 40.
    EXPECT_EQ(read(piece), "紫电剑碎片 拥有：3/40");
}

TEST_F(Bag, CountsTheFragmentsThatAreBoughtMeanwhile) {
    enterWith({});
    g_GameData.EquipFragList.put({kSword, 17});
    player.tap("menuBag");
    player.rest(0.5);
    ASSERT_TRUE(player.seesText("17"));
    g_GameData.EquipFragList.put({kSword, 20});
    // The bag stays open; the event by itself has to replace 17 with 20.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_FragEquip);
    EXPECT_TRUE(player.seesText("20"));
    EXPECT_FALSE(player.seesText("17"));
}

TEST_F(Bag, TheAskingWindowWaitsBehindTheCampaign) {
    game.enterGame(Start::Veteran);
    qyBaseWnd* bag = showBagWnd();
    player.waitForWindow("qyBagWnd");
    // The bag is passed as the window that asked. It is hidden while the campaign is open, and
    // going back twice must bring it up again.
    showGetWayWnd(kSword, bag);
    player.waitForWindow("qyGetWayWnd");
    player.tapRow(0, "btnGo");
    player.waitForWindow("qyLevelWnd");
    EXPECT_FALSE(bag->isVisible());
    for (int window = 0; window < 2; ++window) {
        player.pressBack();
        player.rest(2);
    }
    EXPECT_TRUE(player.seesWindow("qyBagWnd"));
}

TEST_F(Bag, ASkillIsToldWhileTheFingerRestsOnIt) {
    enterWith({});
    showHeroGetWay(2002);
    player.waitForWindow("qyGetWayNewHeroWnd");
    int framesTold = 0;
    // hold() returns after the finger is lifted, so the tip can be seen just from inside the
    // frames. Those with both touch and text are counted.
    player.afterEachFrame = [&] { framesTold += player.isTouching() && player.find("lbSkillDesc") ? 1 : 0; };
    player.hold("skill.2", 1);
    // Taken off before the wait, so that the count covers the touch alone.
    player.afterEachFrame = nullptr;
    player.rest(1);
    EXPECT_GT(framesTold, 20);
    EXPECT_FALSE(showSkillDescTips.isShown());
}

TEST_F(Bag, TheItemInfoOpensWithWhatItsOpenerTakes) {
    enterWith({});
    showBagItemInfoWnd(toValue(ItemEntry{{kJade, 1}}));
    EXPECT_TRUE(showBagItemInfoWnd.isShown());
}

}  // namespace
