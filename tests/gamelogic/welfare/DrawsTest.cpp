/*
 * Checks the wheel, the lucky cat and the online boxes, where the client shows later what the
 * server has already decided. The tests look while something still turns, after it has stopped,
 * and after an interruption, and compare the client's diamonds with those of the role at the
 * server. States that are hard to reach by play are written into the client's data with tell; an
 * open page takes them up with Event_Activity_Ack. Boxes depend on the seconds left until their
 * EndTm, so their times are computed from serverNow.
 */
#include "base/data/Json.h"
#include "base/event/qyGameEvent.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/common/percentOfStretches.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/Frame.h"
#include "protocol/common/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/WelfareEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using namespace MSG_ID;
using enum ECommonAwardType;

struct Draws : InGame {
    void open(EActivityType activity) {
        showActivityWnd(activity);
        player.waitForWindow("qyActivityWnd");
    }
    // Changes the client's data alone. The text has to be valid JSON, since the result is
    // dereferenced at once.
    static void tell(std::string_view activity, std::string_view record) {
        g_GameData.store("ActivityAct." + std::string(activity), *readJson(record));
    }
    static double diamonds() { return g_GameData.Wealth[Diamond]; }
};

TEST_F(Draws, AWishComesTrueWhenThePointerStops) {
    open(EActivityType::Desire);
    // Either window counts, so that the test doesn't depend on what the draw happens to bring.
    const auto hasGained = [&] {
        return player.seesWindow("qyAwardWnd") || player.seesWindow("qyAwardMuchWnd");
    };
    player.tap("btnRun");
    // The turn ends between this look at 4 seconds and the next one at about 5.5.
    player.rest(4);
    EXPECT_FALSE(hasGained());
    player.tap("tab1");
    EXPECT_TRUE(player.find("btnRun")) << "no other tab while it turns";
    player.rest(1.5);
    EXPECT_TRUE(hasGained());
    EXPECT_TRUE(player.find("btnRefresh")->isVisible());
}

TEST_F(Draws, NewsEndATurnEarlyAndTheWishIsGrantedOnce) {
    open(EActivityType::Desire);
    player.tap("btnRun");
    player.rest(1);
    // Such news may come from anything else the player does. It cuts the turn short, and the gain
    // must show now, not at the regular end.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Activity_Ack);
    player.rest(0.2);
    EXPECT_TRUE(player.seesWindow("qyAwardWnd"));
    // Outlasts the regular end of the turn, where a grant that was still pending would open the
    // window a second time.
    player.rest(8);
    EXPECT_FALSE(player.seesWindow("qyAwardWnd"));
}

TEST_F(Draws, ASenselessAnswerLeavesNothingLocked) {
    open(EActivityType::Desire);
    player.tap("btnRun");
    player.rest(1);
    // Takes the wheel's record away in the middle of the turn. The page must still come to its end
    // and release its buttons, which the answer to btnRefresh shows.
    tell("WishTurntable", "[]");
    player.rest(5);
    player.tap("btnRefresh");
    EXPECT_TRUE(player.seesText("刷新转盘"));
}

TEST_F(Draws, TheStakeIsPaidAtOnceAndTheGainComesWithTheLastReel) {
    open(EActivityType::LuckCat);
    const double before = diamonds();
    const std::string most = player.read("dgMost");
    player.tap("btnDraw");
    player.rest(0.5);
    // The stake leaves at once although the server has already booked the gain too; showing the
    // full sum now would give away the result before the reels stop.
    EXPECT_EQ(diamonds(), before - 88);
    EXPECT_EQ(player.read("dgMost"), most) << "the next round's";
    // An unrelated answer must not let the withheld gain through.
    ask::WS_Common_HeartBeat_Req();
    player.rest(0.5);
    EXPECT_EQ(diamonds(), before - 88) << "whatever else the server tells meanwhile";
    player.rest(5);
    const double after = diamonds();
    EXPECT_EQ(after, game.role().game.Wealth[Diamond]);
    // The stake is added back to find the gain alone: from 1000 to 1012 diamonds, 12 + 88 = 100
    // were won.
    const auto won = static_cast<int>(after - before) + 88;
    EXPECT_THAT(g_Self->kDataChange->awardList, ElementsAre(testing::Field(&Award::awardCount, won)))
        << "as much as the reels show";
}

TEST_F(Draws, LeavingWhileTheReelsRollLosesNothing) {
    open(EActivityType::LuckCat);
    player.tap("btnDraw");
    player.rest(0.5);
    // With the page gone no reel will ever stop, so leaving has to release the gain that was held
    // back.
    showActivityWnd.hide();
    player.rest(1);
    EXPECT_EQ(diamonds(), game.role().game.Wealth[Diamond]);
}

TEST_F(Draws, AServerMayTellTheWinnersOnlyAsThePageOpens) {
    open(EActivityType::LuckCat);
    // Every answer from here on passes through this function. It takes the list of winners out of
    // the draw's answer and writes the others again as they were.
    game.lines().insteadOfAnswer = [](const std::string& text) {
        auto frame = readFrame(text);
        if (frame->id == WS_ActivityAct_LuckyDiamond_Ack) frame->body.member("RetData").remove("RecordList");
        return std::vector{writeFrame(frame->id, frame->body)};
    };
    player.tap("btnDraw");
    player.rest(10);
    // The winners that came when the page opened stay, although the later answer brought none.
    EXPECT_FALSE(player.read("winner.1/lbName").empty());
    EXPECT_EQ(diamonds(), game.role().game.Wealth[Diamond]);
}

TEST_F(Draws, OnlyWhatCanBePaidIsAskedFor) {
    open(EActivityType::LuckCat);
    // The first offer fails for the VIP level, though its price is modest. The second asks for no
    // level, so only the price can stop it.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"Diamond": 88, "NeedVip": 1, "MaxIncome": 180})", "需要VIP1"},
        {R"({"Diamond": 99999999, "NeedVip": 0, "MaxIncome": 180})", "钻石不足"},
    };
    for (const auto& [offer, toast] : cases) {
        tell("LuckyDiamond", offer);
        g_GameEventMgr->sendEvent(qyGameEvent::Event_Activity_Ack);
        player.tap("btnDraw");
        EXPECT_EQ(player.toast(), toast);
    }
    // Zeros everywhere mean that there is no further round: the button goes, and a dash stands for
    // the highest gain.
    tell("LuckyDiamond", R"({"Diamond": 0, "NeedVip": 0, "MaxIncome": 0})");
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Activity_Ack);
    EXPECT_FALSE(player.find("btnDraw"));
    EXPECT_EQ(player.read("dgMost"), "-");
    // Covers the taps above as well: the client refused both offers by itself.
    EXPECT_THAT(game.sent(WS_ActivityAct_LuckyDiamond_Req), IsEmpty());
}

TEST_F(Draws, AnOnlineBoxWaitsCountsDownOrIsReady) {
    const auto now = static_cast<std::int64_t>(serverNow());
    // Builds three slots from the seconds left in the first two; the third is closed by its VIP
    // level 9. The doubled braces are fmt's way of writing a single one.
    const auto slots = [&](int left1, int left2) {
        tell("OnlineBox", fmt::format(R"({{"DailyCount": 8, "RandomCount": 8, "RandomCost": 500, "SlotList": [
                 {{"Index": 1, "BoxId": 1, "Vip": 0, "CD": 60, "EndTm": {}}},
                 {{"Index": 2, "BoxId": 1, "Vip": 0, "CD": 60, "EndTm": {}}},
                 {{"Index": 3, "BoxId": 2, "Vip": 9, "CD": 60, "EndTm": 0}}]}})",
                                      now + left1, now + left2));
        showOnlineWnd();
        player.rest(1.2);
    };
    // A CD of 60 goes with 3600 seconds. With no more than that left a box is waiting; with 3700
    // left its turn hasn't come, and it queues.
    slots(3600, 3700);
    EXPECT_TRUE(player.find("slot.1/wait") && player.find("slot.2/queue") && player.find("slot.3/btnLock"));
    g_GameData.BaseInfo.VipLevel = 9;
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Diamond);
    EXPECT_TRUE(player.find("slot.3/btnBox")) << "the level has been bought meanwhile";
    // Nothing left means ready. At 119 seconds the price has already sunk to 0, so btnOpen sends
    // its request without a question about payment.
    slots(0, 119);
    EXPECT_TRUE(player.find("slot.1/ready"));
    EXPECT_EQ(player.read("slot.2/lbPrice"), "0");
    player.tapEach({"slot.2/btnBox", "btnOpen"});
    player.rest(0.2);
    EXPECT_THAT(game.sent(WS_ActivityAct_OnlineBoxAward_Req), SizeIs(1)) << "nothing to pay, nothing to ask";
}

TEST_F(Draws, ABoxCanBeOpenedAsSoonAsItsWaitBegins) {
    // Three seconds more than the 3600 of the wait itself, so the box is still queued. After the
    // rest of 5 about 3598 are left, and the open window must offer the button by itself.
    const auto end = static_cast<std::int64_t>(serverNow()) + 3603;
    showOnlinePreviewWnd(Value::record({{"Index", 1}, {"BoxId", 1}, {"CD", 60}, {"EndTm", end}}));
    player.waitForWindow("qyOnlinePreviewWnd");
    EXPECT_FALSE(player.find("btnOpen"));
    player.rest(5);
    EXPECT_TRUE(player.find("btnOpen"));
}

TEST_F(Draws, ABoxThatGetsCheaperOverTheQuestionIsPaidWithoutAnother) {
    const auto end = static_cast<std::int64_t>(serverNow()) + 3500;
    const auto slot = fmt::format(R"({{"Index": 1, "BoxId": 1, "CD": 60, "EndTm": {}}})", end);
    tell("OnlineBox", fmt::format(R"({{"SlotList": [{}]}})", slot));
    // Enough diamonds that the payment can't fail for want of them.
    g_GameData.Wealth.set(ECommonAwardType::Diamond, 1000);
    showOnlinePreviewWnd(*readJson(slot));
    player.waitForWindow("qyOnlinePreviewWnd");
    player.tap("btnOpen");
    // The question stays open while the time left falls from 3500 to about 3350 seconds and the
    // price with it. Agreeing to the higher price covers the lower one, so btnYes sends the
    // request directly.
    player.rest(150);
    EXPECT_THAT(game.sent(WS_ActivityAct_OnlineBoxAward_Req), IsEmpty());
    player.tap("btnYes");
    EXPECT_THAT(game.sent(WS_ActivityAct_OnlineBoxAward_Req), SizeIs(1));
}

TEST(PercentOfStretches, FillsEachStretchByItself) {
    const std::vector<int> boxes{10, 30, 60, 100, 150};
    // Five boxes make five stretches of 20 percent, whatever their lengths. A count of 45 has
    // passed two of them, 40 percent, and half of the way from 30 to 60, another 10. Beyond the
    // last box it stays at 100.
    const std::pair<int, double> cases[] = {{0, 0}, {5, 10}, {30, 40}, {45, 50}, {150, 100}, {200, 100}};
    for (const auto& [count, percent] : cases) EXPECT_DOUBLE_EQ(percentOfStretches(count, boxes), percent);
    // Without boxes there is nothing to divide by, and the result is 0.
    EXPECT_EQ(percentOfStretches(3, {}), 0);
}

}  // namespace
