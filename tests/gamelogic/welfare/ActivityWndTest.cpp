/*
 * Opens the welfare window on one of its pages and checks what tabs, rows and buttons show for a
 * given state. Most tests write that state straight into the client's data with tell, of which the
 * server learns nothing; where the server has to agree, the role in game is changed and its data
 * asked for again. Time comes from a manual clock that the fixture sets before the game is set up.
 * The requests recorded by game show whether a tap was answered by the client alone.
 */
#include "base/data/Json.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "localserver/Calendar.h"
#include "protocol/common/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/WelfareEnums.h"
#include "tables/welfare/qyActCrazyAnswerLibsTable.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using namespace MSG_ID;

// The record must be valid JSON, as the parsed result is dereferenced at once. A page that is
// already open isn't told of the change.
void tell(std::string_view activity, std::string_view record) {
    g_GameData.store("ActivityAct." + std::string(activity), *readJson(record));
}

/// Begins at one o'clock, with the first meal on the table.
struct WelfareWindow : InGame {
    WelfareWindow() {
        constexpr int kOneOClock = 13 * 3600;
        // Taking tomorrow keeps the clock ahead of the real time at whatever hour the test runs,
        // and 13 * 3600 = 46800 seconds after midnight is one o'clock.
        clock.now = startOfDay(serverDay() + 1) + kOneOClock;
    }
    void open(EActivityType activity) {
        showActivityWnd(activity);
        player.waitForWindow("qyActivityWnd");
    }

    ManualServerClock clock;
};

TEST_F(WelfareWindow, HasATabForEachActivityThatIsOpen) {
    open(EActivityType::Vip);
    // Tabs are numbered without gaps, so the same tab moves from 9 to 8 when the diamonds for
    // logging in are used up, 200 of 200. When the second activity is over as well, there is no
    // tab8 left.
    EXPECT_EQ(player.read("tab9"), "送代金券");
    showActivityWnd.hide();
    tell("LoginDiamond", R"({"LoginCount": 200, "AwardCount": 200})");
    open(EActivityType::Vip);
    EXPECT_TRUE(player.find("btnVip")) << "an activity before it is over";
    EXPECT_EQ(player.read("tab8"), "送代金券");
    showActivityWnd.hide();
    tell("LoginVip", R"({"Day": 7, "State": 1})");
    open(EActivityType::Sign);
    EXPECT_FALSE(player.find("tab8"));
}

TEST_F(WelfareWindow, ServesAMealAtItsHours) {
    open(EActivityType::Tili);
    EXPECT_TRUE(player.find("meal.1/btnEat"));
    EXPECT_EQ(player.read("meal.2/lbState"), "未到时间");
    // At one o'clock a meal from 9 to 11 is over, so it offers btnLate instead of btnEat. The list
    // now has one entry, and meal.2 has to go.
    tell("Tili", R"([{"StartHour": 9, "EndHour": 11, "State": 0, "Cost": 50, "AwardList": [[4, 0, 60]]}])");
    // No event is sent: a little more than a second is enough for the open page to notice the new
    // record by itself.
    player.rest(1.1);
    EXPECT_FALSE(player.find("meal.2"));
    player.tapEach({"meal.1/btnLate", "btnYes"});
    EXPECT_THAT(game.sent(WS_ActivityAct_TiliAdded_Req), SizeIs(1));
}

TEST_F(WelfareWindow, SendsTheAnswerThatWasChosenLast) {
    open(EActivityType::Answer);
    player.tap("btnSure");
    EXPECT_EQ(player.toast(), "请先选择一个答案");
    player.tapEach({"option.2", "option.4", "btnSure"});
    const auto sent = game.sent(WS_ActivityAct_CrazyAnswerCommit_Req);
    ASSERT_THAT(sent, SizeIs(1));
    // The answer travels with the number of its option, 4 for option.4, and the earlier choice of
    // option.2 leaves no trace.
    EXPECT_EQ(sent.front()["Answer"].integer(), 4);
    player.rest(0.5);
    // Which question comes up isn't fixed, so the expected toast is worked out from the table by
    // the index in the request.
    const auto& question = g_ActCrazyAnswerLibsTable.getOrEmpty(sent.front()["UniqueIndex"].integer());
    EXPECT_EQ(player.toast(), question.answerIndex == 4 ? "回答正确！" : "回答错误");
    // Judging an answer uses up the choice; without a new one btnSure sends nothing, and the count
    // stays at 1.
    player.tap("btnSure");
    EXPECT_THAT(game.sent(WS_ActivityAct_CrazyAnswerCommit_Req), SizeIs(1))
        << "the choice was for the last one";
}

TEST_F(WelfareWindow, AClaimSaysNothingOfALastAnswerWhoseJudgementWasLost) {
    open(EActivityType::Answer);
    while (player.find("btnSure")) {
        // Progress is read before the tap, while it still names the question about to be answered.
        // Only the tenth answer loses its connection; the loop ends when btnSure has gone.
        game.switches().hangUpNext = player.read("dgProgress") == "10/10";
        player.tapEach({"option.1", "btnSure"});
        player.rest(game.switches().hangUpNext ? 10 : 3);
    }
    player.tap("btnGet");
    player.rest(0.2);
    // Both judgements, right and wrong, begin with these two characters, so neither may turn up
    // late in place of the claim's own message.
    EXPECT_THAT(player.toast(), testing::Not(testing::StartsWith("回答")));
}

TEST_F(WelfareWindow, BeginsTheNewDaysQuizAtMidnight) {
    open(EActivityType::Answer);
    const std::string yesterday = player.read("lbQuestion");
    player.tap("option.2");
    clock.now += kSecondsADay;
    // The heartbeat lets the client hear of the new day now, without waiting for some other
    // message.
    ask::WS_Common_HeartBeat_Req();
    player.rest(1);
    EXPECT_NE(player.read("lbQuestion"), yesterday);
    // Option 2 was chosen before midnight. It must be dropped with its question, or it would be
    // sent as the answer to the new one.
    player.tap("btnSure");
    EXPECT_THAT(game.sent(WS_ActivityAct_CrazyAnswerCommit_Req), SizeIs(0)) << "chosen for another question";
}

TEST_F(WelfareWindow, ListsRechargesOneByOneBeyondTheFirst) {
    open(EActivityType::RechargeTotal);
    EXPECT_EQ(player.countRows(), 6);
    showActivityWnd.hide();
    player.rest(1);
    tell("RechargeTotal", R"({"RechargeCount": 30000, "TargetAward": 16688, "DailyAwardState": 1})");
    open(EActivityType::RechargeTotal);
    EXPECT_EQ(player.countRows(), 7);
    // The longer list has to be scrolled for this: a row that exists but lies outside the view
    // wouldn't be enough.
    EXPECT_TRUE(player.seesText("28888")) << "the next one is in sight";
    EXPECT_EQ(player.read("btnDaily"), "已领取");
}

TEST_F(WelfareWindow, BringsTheDueDayIntoSight) {
    // With 108 of 120 days taken the due one is the 109th, far down the list; with 0 of 1 it is
    // the first. The late case comes first, so a scroll position kept from it would hide the early
    // day.
    for (const char* days :
         {R"({"LoginCount": 120, "AwardCount": 108})", R"({"LoginCount": 1, "AwardCount": 0})"}) {
        tell("LoginDiamond", days);
        open(EActivityType::LoginDiamond);
        EXPECT_TRUE(player.find("finger")) << days;
        showActivityWnd.hide();
        player.rest(1);
    }
    for (const int signedDays : {29, 0}) {
        g_GameData.store("ActivityAct.DailySign.SignCount", signedDays);
        open(EActivityType::Sign);
        EXPECT_TRUE(player.find("finger")) << "after " << signedDays;
        showActivityWnd.hide();
        player.rest(1);
    }
}

TEST_F(WelfareWindow, KeepsTheDueDayInSightWhenAnswersCome) {
    tell("LoginDiamond", R"({"LoginCount": 60, "AwardCount": 59})");
    g_GameData.store("ActivityAct.DailySign.SignCount", 24);
    for (const EActivityType days : {EActivityType::LoginDiamond, EActivityType::Sign}) {
        open(days);
        player.rest(1);
        // The event makes the page take up its data again, which must not throw the list back to
        // its beginning.
        g_GameEventMgr->sendEvent(qyGameEvent::Event_Activity_Ack);
        EXPECT_TRUE(player.find("finger"));
    }
}

TEST_F(WelfareWindow, KnowsTheHeroOfTheLastDayOnceHeIsOwned) {
    const auto& round = game.role().game["ActivityAct"]["DailySign"];
    // One less than the number of awards makes the last day of the round the due one. It is set at
    // the server, which has to grant the claim, and fetched by the request below.
    game.role().game.store("ActivityAct.DailySign.SignCount", round["SignAward"].size() - 1);
    ask::WS_ActivityAct_GetData_Req();
    player.rest(0.5);
    open(EActivityType::Sign);
    const std::string fragments = player.read("dgFragments");
    player.tap("finger");
    // The two windows come one after the other, and the second appears only when the first has
    // been left.
    for (const char* reveal : {"qyPubGetHeroWnd", "qyPubGetNewHeroWnd"}) {
        player.waitForWindow(reveal);
        player.rest(3);
        player.pressBack();
    }
    player.rest(1);
    EXPECT_NE(player.read("dgFragments"), fragments) << "for his next star";
}

TEST_F(WelfareWindow, ForgetsTheHeroOfARefusedClaim) {
    open(EActivityType::Upgrade);
    // The refused claim would have brought a hero. If the client still remembered him, signing in
    // would reveal him by mistake.
    game.switches().refuseNext = EErrorCode::Unknown;
    player.tapRow("10级", "btnGet");
    player.rest(0.5);
    showActivityWnd.hide();
    player.tap("btnSign");
    player.tapRow(0, "icon");
    player.rest(0.5);
    EXPECT_FALSE(showPubGetHeroWnd.isShown());
    // Proves that the sign-in was really sent, as otherwise the missing window would mean nothing.
    EXPECT_THAT(game.sent(WS_ActivityAct_DailySign_Req), SizeIs(1));
}

}  // namespace
