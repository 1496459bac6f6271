/*
 * Goes through the seven-day event: its daily tasks, its level awards and its end. openOnDay and
 * openWith edit the event's times and store them for server and client alike before open shows the
 * window, so a test can start on the day it needs. Row counts tell the days apart, as the first
 * day has 10 tasks and the third 14.
 */
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamelogic/activity/Openers.h"
#include "localserver/Deeds.h"
#include "protocol/activity/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using namespace MSG_ID;

class SevenDaysTest : public AsVeteran {
protected:
    /// As if it had begun that long ago.
    void openOnDay(int day) {
        openWith([day](Value& times) {
            // Day 3 moves the start back by 2 * 86400 = 172800 seconds; day 1 leaves it where it
            // is.
            times.set("ActStartTm", times["ActStartTm"].number() - (day - 1) * 86400);
        });
    }
    void openWith(const std::function<void(Value& times)>& change) {
        Value events = game.role().game["ActivityGm"]["SevenDays"];
        change(events.changeItems()[0].member("GmBaseInfo"));
        game.role().game.store("ActivityGm.SevenDays", events);
        g_GameData.store("ActivityGm.SevenDays", events);
        open();
    }
    void open() {
        showGmSevenDaysWnd();
        player.rest(1);
    }
};

TEST_F(SevenDaysTest, TheTasksOfTheDayShowWhatCanBeClaimedFirst) {
    openOnDay(3);
    EXPECT_EQ(player.countRows(), 14);
    EXPECT_EQ(player.readRow(0, "lbDesc"), "参加陵墓探险3次");
    // Sixty draws complete the task, which brings it to the top. Once claimed, it sinks to the
    // last of the 14 rows.
    reportDeed(game.role(), Deed::DrawNormal, 60);
    open();
    EXPECT_EQ(player.readRow(0, "lbDesc"), "在酒馆普通招募60次");
    player.tapRow(0, "btnGet");
    player.rest(0.5);
    EXPECT_EQ(player.toast(), "获得50点经验");
    EXPECT_EQ(player.readRow(13, "lbDesc"), "在酒馆普通招募60次");
    player.tap("day.5");
    EXPECT_EQ(player.readRow(0, "lbDesc"), "参加陵墓探险3次") << "locked";
    player.tap("day.1");
    EXPECT_EQ(player.countRows(), 10);
    player.tapRow(0, "btnGet");
    player.rest(0.5);
    EXPECT_EQ(player.countRows(), 10) << "an answer leaves the chosen day";
}

TEST_F(SevenDaysTest, LevelsOutOfReachAndUnboughtAwardsAreNotAskedFor) {
    open();
    player.tap("tab2");
    player.tapRow(2, "normal/icon");
    EXPECT_EQ(player.toast(), "等级不足，无法领取");
    player.tapRow(0, "bought.1/icon");
    EXPECT_TRUE(player.seesWindow("qyGmSevenDaysActiveWnd"));
    player.pressBack();
    player.rest(0.5);
    player.tapRow(0, "normal/icon");
    player.rest(0.5);
    // Only the last tap may send a request; the two before it end in a toast and in the purchase
    // window.
    EXPECT_THAT(game.sent(WS_ActivityGm_SevenDaysLevelAward_Req), SizeIs(1));
}

TEST_F(SevenDaysTest, WithoutABeginningItOpensOnTheFirstDay) {
    // Without a start no day can be counted, so the first is shown, yet the third isn't locked.
    openWith([](Value& times) { times.set("ActStartTm", 0).set("ActEndTm", 0); });
    EXPECT_EQ(player.countRows(), 10);
    player.tap("day.3");
    EXPECT_EQ(player.countRows(), 14);
}

TEST_F(SevenDaysTest, ItsEndClosesIt) {
    open();
    g_GameData.store("ActivityGm.SevenDays", Value());
    g_GameEventMgr->sendEvent(qyGameEvent::Event_GmSevenDays_Ack);
    // There is no rest before this check: the window has to close while the event is being
    // handled.
    EXPECT_FALSE(showGmSevenDaysWnd.isShown());
}

}  // namespace
