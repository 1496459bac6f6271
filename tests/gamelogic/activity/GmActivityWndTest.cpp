/*
 * Opens the activities' window on its tabs and checks claims, periods, red dots and the list of
 * tabs. Tests change either the server's role, which reaches the window with the next answer, or
 * the client's g_GameData, which an answer would overwrite. Where client data must survive an
 * opening, the next message is dropped; where an open window must notice it, Event_GmActivity_Ack
 * is sent by hand.
 */
#include "base/text/TimeText.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/gmTime.h"
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "protocol/activity/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;
using namespace MSG_ID;

class GmActivityWndTest : public InGame {
protected:
    /// The window at the first tab of a kind.
    void openAt(const char* kind) {
        showGmActivityWnd(g_Self->kGmActivityHandler->getFirstTab(kind));
        player.rest(0.5);
    }
    // Counts on the server's side, so the window learns of it with the answer to its opening: call
    // this before openAt.
    void spend(int diamonds) { reportDeed(game.role(), Deed::SpendDiamonds, diamonds); }
    static Value entry(const char* kind) { return g_GameData["ActivityGm"][kind][0]; }
};

TEST_F(GmActivityWndTest, AStepIsClaimedOnceAndARefusalLeavesItsButton) {
    spend(200);
    openAt("ConsumSum");
    EXPECT_EQ(player.read("dgTotal"), "200");
    game.switches().refuseNext = EErrorCode::ActivityOver;
    player.tapRow(0, "btnGet");
    player.rest(0.5);
    EXPECT_EQ(player.toast(), "活动已结束！[27501]");
    player.tapRow(0, "btnGet");
    player.rest(0.5);
    EXPECT_EQ(player.readRow(0, "btnGet"), "已领取");
    EXPECT_EQ(player.readRow(1, "btnGet"), "未达成");
    // The refused claim and the successful one; the refusal must not have locked the button.
    EXPECT_THAT(game.sent(WS_ActivityGm_ConsumSum_Req), SizeIs(2));
}

TEST_F(GmActivityWndTest, AHeroAmongTheAwardsIsRevealedButNotAfterARefusal) {
    constexpr int kDayWithHero = 1;
    Value days = game.role().game["ActivityGm"]["LoginDailySum"];
    // Set in the server's role and before the window opens, so that the day can be claimed when
    // its data arrive.
    days.changeItems()[0].member("DayList").changeItems()[kDayWithHero].set("State", 1);
    game.role().game.store("ActivityGm.LoginDailySum", days);
    openAt("LoginDailySum");

    game.switches().refuseNext = EErrorCode::ActivityOver;
    player.tapRow(kDayWithHero, "btnGet");
    player.rest(0.5);
    EXPECT_FALSE(Traveller::seesWindow("qyPubGetHeroWnd"));
    player.tapRow(kDayWithHero, "btnGet");
    player.rest(0.5);
    EXPECT_TRUE(Traveller::seesWindow("qyPubGetHeroWnd"));
}

TEST_F(GmActivityWndTest, ATabKeepsItsActivityWhereAnEarlierOneIsHidden) {
    Value hidden = entry("ConsumSum");
    // A show end long past hides this activity, which stands first in the list. A tab that took
    // the first entry of its kind instead of its own would show this one's count and not 77.
    hidden.set("ActId", 999).member("GmBaseInfo").set("ShowEndTm", 5);
    Value shown = entry("ConsumSum");
    shown.set("Count", 77);
    g_GameData.store("ActivityGm.ConsumSum", Value::list({hidden, shown}));
    game.switches().dropNext = true;  // which would tell what the server has
    openAt("ConsumSum");
    EXPECT_EQ(player.read("dgTotal"), "77");
}

TEST_F(GmActivityWndTest, LaterAnswersMayBringMoreStepsOrNone) {
    openAt("BarDrawGift");
    const int steps = player.countRows();
    Value more = entry("BarDrawGift");
    more.member("DrawList").push(Value::record({{"Count", 500}, {"State", 0}}));
    g_GameData.store("ActivityGm.BarDrawGift", Value::list({more}));
    // The event alone makes the window read the client's data again; no request is needed for the
    // added step to appear.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_GmActivity_Ack);
    EXPECT_EQ(player.countRows(), steps + 1);

    // With no activity left there is nothing to fill the page from, and the rows must stay as they
    // were.
    g_GameData.store("ActivityGm", Value::record());
    g_GameEventMgr->sendEvent(qyGameEvent::Event_GmActivity_Ack);
    EXPECT_EQ(player.countRows(), steps + 1) << "it keeps what it showed";
}

/// The window asks for everything only when it opens.
TEST_F(GmActivityWndTest, WhatIsSpentOnOnePageCountsOnTheOthersAtOnce) {
    constexpr int kLantern = 4, kPrice = 20;
    openAt("ConsumSum");
    for (int bought = 1; bought <= 2; ++bought) {
        // Bought by a bare request while the ConsumSum page stays open, so its total has to follow
        // from what the server sends on its own account: 20 after the first lantern, 40 after the
        // second.
        ask::WS_ActivityGm_LimitTimeShop_Req(entry("LimitTimeShop")["ActId"], kLantern, 1);
        player.rest(1);
        EXPECT_EQ(player.read("dgTotal"), std::to_string(bought * kPrice));
    }
}

TEST_F(GmActivityWndTest, TabsFollowWhatIsShownAtTheNextOpening) {
    openAt("Notice");
    const auto isThere = [](const char* tab) { return Traveller::find(tab) != nullptr; };
    // Tabs are numbered from 1, so the number of tabs names the last one.
    const auto last = fmt::format("tab{}", g_Self->kGmActivityHandler->getTabs().size());
    EXPECT_TRUE(isThere(last.c_str()));
    showGmActivityWnd.hide();
    player.rest(0.5);
    Value without = g_GameData["ActivityGm"];
    without.remove("MutualExchange");
    // One kind goes and an unknown one comes. If the unknown kind were given a tab, the count
    // would be the same as before and the last tab would still be there.
    without.set("NobodyKnows", Value::list({Value::record({{"ActId", 1}})}));
    // An entry that is no record must be passed over, and one without steps must give an empty
    // page.
    without.set("RechargeSum", Value::list({Value::record({{"ActId", 2}}), "nonsense"}));
    g_GameData.store("ActivityGm", without);
    game.switches().dropNext = true;
    showGmActivityWnd(g_Self->kGmActivityHandler->getFirstTab("RechargeSum"));
    EXPECT_FALSE(isThere(last.c_str()));
    EXPECT_EQ(player.countRows(), 0) << "an activity without steps";
}

TEST_F(GmActivityWndTest, ActivenessIsAskedForBeforeTheAward) {
    openAt("DailyActive");
    player.tap("btnGet");
    EXPECT_EQ(player.toast(), "活跃度不足，无法领取");
    // Enough activeness clears the first hurdle, so the second tap gets as far as the period,
    // which ended long ago. Both toasts come without a request, as the count at the end shows.
    g_GameData.store("DailyTask.ActiveCount", 100);
    Value over = entry("DailyActive");
    over.member("GmBaseInfo").set("ActEndTm", 5);
    g_GameData.store("ActivityGm.DailyActive", Value::list({over}));
    player.tap("btnGet");
    EXPECT_EQ(player.toast(), "不在活动时间内");
    EXPECT_THAT(game.sent(WS_ActivityGm_DailyActive_Req), SizeIs(0));
}

TEST_F(GmActivityWndTest, ADaysEndIsToldAsThatDays24thHourHoweverItWasNamed) {
    const auto momentOf = [](const char* date) {
        return static_cast<std::int64_t>(qyUtil::GetTimeByDate(date));
    };
    GmBaseInfo times{.ActStart = "2027-01-03 10:00:00"};
    // Four names for one day's end: 24:00 of the 5th is the same moment as 00:00 of the 6th, and
    // the last second and the last minute are rounded up to it. The days must still end with the
    // 5th.
    for (const char* end :
         {"2027-01-05 24:00:00", "2027-01-06 00:00:00", "2027-01-05 23:59:59", "2027-01-05 23:59:00"}) {
        for (const bool inWords : {true, false}) {
            // Each end is given once as text with no seconds and once as seconds with no text,
            // since either field may be the one that is filled.
            times.ActEnd = inWords ? end : "";
            times.ActEndTm = inWords ? 0 : momentOf(end);
            EXPECT_EQ(gmPeriodText(times), "01月03日10时 - 01月05日24时") << end;
            EXPECT_EQ(gmDaysText(times), "01月03日 - 01月05日") << end;
        }
    }
    // Without a start only the end is named, and 21:59:59 is rounded up to 22 o'clock.
    times = {.ActEndTm = momentOf("2027-01-05 21:59:59")};
    EXPECT_EQ(gmPeriodText(times), "至01月05日22时");
}

TEST_F(GmActivityWndTest, ADoubleDropWithoutEndNamesNoDays) {
    openAt("DoubleDrop");
    const std::string days = player.read("lbDate");
    Value undated = entry("DoubleDrop");
    // Without the texts the window must work out the same days from ActStartTm and ActEndTm.
    for (const char* date : {"ActStart", "ActEnd"}) undated.member("GmBaseInfo").remove(date);
    g_GameData.store("ActivityGm.DoubleDrop", Value::list({undated}));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_GmActivity_Ack);
    EXPECT_EQ(player.read("lbDate"), days) << "from the seconds";
    Value always = entry("DoubleDrop");
    // Now the seconds go as well, which leaves no end at all and makes the activity permanent.
    for (const char* time : {"ActStart", "ActEnd", "ActStartTm", "ActEndTm"})
        always.member("GmBaseInfo").remove(time);
    g_GameData.store("ActivityGm.DoubleDrop", Value::list({always}));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_GmActivity_Ack);
    EXPECT_EQ(player.read("lbTime"), "永久有效");
    EXPECT_FALSE(Traveller::seesText("活动时间"));
}

/// The column shows seven at a time.
TEST_F(GmActivityWndTest, WhoFollowsTheDotsComesToEveryTabThatCalls) {
    // A tab's dot can be lit but scrolled out of sight, so it counts only if its middle lies
    // within the column. For other controls it is enough that the dot is visible.
    const auto calls = [](const std::string& control) {
        Node* node = Traveller::find(control);
        if (!node) return false;
        const RedDot& dot = RedDot::on(*node);
        const bool isTab = control.starts_with("tab");
        return dot.isVisible() &&
               (!isTab || Traveller::find("tabs")->containsWorld(Traveller::middleOf(dot)));
    };
    const auto tabs = g_Self->kGmActivityHandler->getTabs();
    std::set<std::string> left;
    // The handler counts tabs from 0, the controls from 1.
    for (std::size_t tab = 0; tab < tabs.size(); ++tab)
        if (g_Self->kGmActivityHandler->hasTabGift(tabs[tab])) left.insert(fmt::format("tab{}", tab + 1));

    constexpr int kInTheMiddle = 13;
    // Starting in the middle leaves tabs to find in both directions. The one opened here has been
    // visited and needs no dot.
    showGmActivityWnd(kInTheMiddle);
    left.erase(fmt::format("tab{}", kInTheMiddle));
    const Vec2 column = player.placeOf("tabs");
    // Each step either taps a tab whose dot is in sight or drags the column the way spBehind or
    // spBefore points. A tab that no dot leads to stays in the set and fails the test; the limit
    // ends the search.
    for (int step = 0; step < 40; ++step) {
        player.rest(2);
        const auto next = std::ranges::find_if(left, calls);
        if (next != left.end()) {
            player.tap(*next);
            left.erase(next);
        } else if (calls("spBefore") || calls("spBehind")) {
            player.drag(column, column + Vec2{0, calls("spBehind") ? 250.0F : -250.0F});
        }
    }
    EXPECT_THAT(left, testing::IsEmpty());
}

TEST_F(GmActivityWndTest, NewsAreLitUntilTheirTabIsOpened) {
    // Asks the handler and not the dots, so this holds wherever the column is scrolled.
    const auto isLit = [](const char* kind) { return g_Self->kGmActivityHandler->hasTabGift(kind); };
    EXPECT_TRUE(isLit("SigniaCard"));
    EXPECT_TRUE(isLit("RechargeSum"));
    openAt("SigniaCard");
    openAt("RechargeSum");
    EXPECT_FALSE(isLit("SigniaCard"));
    EXPECT_FALSE(isLit("RechargeSum"));
}

}  // namespace
