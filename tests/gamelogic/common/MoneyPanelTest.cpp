/*
 * Checks the row of currencies at the top of a window: how amounts are written, how a gain counts
 * up, and where a tap or a held finger leads. Amounts change through kWealthHandler->updateWealth,
 * as they would by a server answer, and the panel of the shown window follows by itself. The
 * counting takes time, so watch() lets frames pass and collects each new amount.
 */
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/qyWealthHandler.h"
#include "tests/gamelogic/common/CommonFixture.h"

namespace {

using engine::TouchPhase;
using testing::ElementsAre;
using testing::IsEmpty;

struct MoneyPanelTest : CommonTest {
    MoneyPanelTest() {
        g_GameData.CapacityInfo.Tili = 120;
        setWealth(R"({"Gold": 100, "Tili": 45})");
        wnd->setMoney({"Gold", "Tili"});
        wnd->show();
    }
    // Runs before the base destructor, so the window goes while the scene still exists.
    ~MoneyPanelTest() override { wnd->freeDestroy(); }

    static void setWealth(std::string_view wealth) { g_Self->kWealthHandler->updateWealth(json(wealth)); }
    // Slots count from 1, in the order given to setMoney.
    std::string amount(int slot = 1) const {
        return wnd->root().find(fmt::format("money.{}", slot))->find<DigitLabel>("lbMoneyNum")->text();
    }
    /// The amounts that show one after the other.
    std::vector<std::string> watch() {
        // Starts with the amount before the first frame, then follows 45 frames of 1/30 s, 1.5 s
        // in all, noting only changes.
        std::vector<std::string> seen{amount()};
        for (int frame = 0; frame < 45; ++frame) {
            runSeconds(1.0 / 30);
            if (amount() != seen.back()) seen.push_back(amount());
        }
        return seen;
    }

    std::shared_ptr<qyBaseWnd> wnd = createWnd<qyBaseWnd>("common/pop_tip");
};

TEST_F(MoneyPanelTest, ShowsWhatItIsAskedFor) {
    EXPECT_EQ(amount(2), "45/120");
    EXPECT_FALSE(isSeen("money.3"));
    EXPECT_TRUE(wnd->moneyPanel()->isInPanel(middleOf("money.2")));
    EXPECT_FALSE(wnd->moneyPanel()->isInPanel({700, 300}));

    // A hidden window doesn't count up, so each amount below can be read at once.
    wnd->hide();
    // Up to seven digits are written out. From ten million on the amount is divided by 10,000,
    // rounded down and marked with "<": 123,456,789 gives 12345.
    for (const auto& [gold, shown] :
         std::map<int, std::string>{{9'999'999, "9999999"}, {10'000'000, "1000<"}, {123'456'789, "12345<"}}) {
        setWealth(fmt::format(R"({{"Gold": {}}})", gold));
        EXPECT_EQ(amount(), shown);
    }
}

TEST_F(MoneyPanelTest, CountsGainsUp) {
    setWealth(R"({"Gold": 125, "Tili": 60})");
    // Another event in the middle of the count must not disturb it. The second slot shows its new
    // amount without counting.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_BagItem);
    EXPECT_EQ(amount(2), "60/120");
    // Each step is a tenth of the gain, rounded down: 25 gives 2. Ten steps lead to 120, and the
    // last one jumps to 125.
    EXPECT_THAT(watch(), ElementsAre("100", "102", "104", "106", "108", "110", "112", "114", "116", "118",
                                     "120", "125"));
    setWealth(R"({"Gold": 128})");
    // A tenth of 3 would be 0, so the step is at least 1. A loss, as below, shows at once.
    EXPECT_THAT(watch(), ElementsAre("125", "126", "127", "128"));
    setWealth(R"({"Gold": 8})");
    EXPECT_THAT(watch(), ElementsAre("128", "8"));
}

TEST_F(MoneyPanelTest, EndsOnTheRightAmountWhateverInterruptsTheCount) {
    setWealth(R"({"Gold": 1100})");
    runSeconds(0.5);
    tapOn("money.1");
    EXPECT_EQ(watch().back(), "1100");

    setWealth(R"({"Gold": 2100})");
    runSeconds(0.5);
    // Hiding ends the count halfway, and the window comes back with the full amount.
    wnd->hide();
    wnd->show();
    EXPECT_THAT(watch(), ElementsAre("2100"));
}

TEST_F(MoneyPanelTest, LeadsToWhereMoreCanBeHad) {
    // With 350 points the last number for BarCard is 3; the 99 further down are too few for even
    // one.
    setWealth(R"({"FriendPoint": 350})");
    for (const auto& [kind, opener] :
         std::map<std::string, std::string>{{"Diamond", "showVipBuyWnd"},
                                            {"Tili", "showGoldenTouch 3"},
                                            {"GoldenKey", "showItemBatchWnd 4 1"},
                                            {"BarCard", "showItemBatchWnd 2 1 3"},
                                            {"TreasureCoin", "showIconGiftWnd 43"}}) {
        wnd->setMoney({kind});
        tapOn("moneyAddBtn");
        EXPECT_THAT(opened(), ElementsAre(opener));
        // Clears away the opened window, which would cover the button in the next round.
        g_MainScene->free();
    }
    setWealth(R"({"FriendPoint": 99})");
    wnd->setMoney({"BarCard", "Soul"});
    tapOn("money.2");
    tapOn("money.1");
    EXPECT_EQ(toast(), "友情点不足");
    // At this level the tap gets another message, ahead of the one about missing points.
    g_GameData.BaseInfo.Level = 4;
    tapOn("money.1");
    EXPECT_EQ(toast(), "请先完成新手引导");
    EXPECT_THAT(opened(), IsEmpty());
}

TEST_F(MoneyPanelTest, AFingerThatStaysGetsATipAndOpensNothing) {
    g_GameData.store("ExchangeInfo", json(R"({"SweepCount": 1})"));
    wnd->setMoney({"Sweep"});
    stage.touch(TouchPhase::Began, middleOf("money.1"));
    // Too short for a tip, which comes between 0.2 and 0.4 s. Lifting the finger then hides it and
    // no longer counts as a tap.
    runSeconds(0.2);
    EXPECT_FALSE(isSeen("moneyTips"));
    runSeconds(0.2);
    EXPECT_TRUE(isSeen("moneyExchange"));
    EXPECT_EQ(textOf("moneyExchange"), "今日剩余兑换次数：0/0");
    EXPECT_FALSE(isSeen("moneyMax"));
    stage.touch(TouchPhase::Ended, middleOf("money.1"));
    EXPECT_FALSE(isSeen("moneyTips"));
    EXPECT_THAT(opened(), IsEmpty());
}

TEST_F(MoneyPanelTest, ATapTellsWhatACurrencyIsThatNobodyOffers) {
    wnd->setMoney({"Soul"});
    tapOn("money.1");
    runSeconds(1);
    EXPECT_TRUE(isSeen("moneyTips"));
    // The tip goes by itself: still there after 1 s, gone after 2.1 s.
    runSeconds(1.1);
    EXPECT_FALSE(isSeen("moneyTips"));
}

TEST_F(MoneyPanelTest, ClosesAWindowThatHasNoButtonOfItsOwn) {
    const auto hint = createWnd<qyBaseWnd>("common/hint");
    hint->setMoney({});
    // This window brings its own close button, so its panel adds none. The tap below meets the
    // button in the panel of wnd, whose layout has none.
    EXPECT_FALSE(hint->moneyPanel()->find("btnClose"));
    tapOn("btnClose");
    EXPECT_FALSE(wnd->isShow());
}

}  // namespace
