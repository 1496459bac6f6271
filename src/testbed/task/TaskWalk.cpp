/*
 * Claims daily, weekly and main tasks and follows their links to other windows. The work itself
 * isn't played: workHard and doAllChores report deeds to the local server before the walk, and the
 * walk then collects the rewards. claimFullDay is shared by the walks that need a whole day's
 * points.
 */
#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "tables/task/qyDailyTaskTable.h"
#include "testbed/Walk.h"

namespace {

/// A day on which much was done already.
void workHard(Role& role) {
    startDay(role);
    for (const Deed deed : {Deed::DrawInTavern, Deed::ExchangeGold}) reportDeed(role, deed);
    // Four wins out of ten, which task_daily later reads as 4/10.
    reportDeed(role, Deed::WinNormalLevel, 4);
}

// Reports each task in the table as often as it can count. The cast needs the table's type numbers
// to match those of Deed.
void doAllChores(Role& role) {
    startDay(role);
    for (const qyDailyTaskRecord& task : g_DailyTaskTable.records())
        reportDeed(role, static_cast<Deed>(task.type), task.maxComplete);
}

int activeness() { return g_GameData["DailyTask"]["ActiveCount"].integer(); }
double diamonds() { return g_GameData.Wealth[ECommonAwardType::Diamond]; }

// Needs the task window open and enough finished tasks to reach 100 points. It waits for the
// points to rise before the next claim, so no row is tapped twice for one reward.
void claimFullDay(Traveller& player) {
    while (activeness() < 100) {
        const int before = activeness();
        player.tapRow(0, "btnGetAward");
        player.waitFor("the points", [&] { return activeness() > before; });
        player.rest(3);
    }
}

}  // namespace

WALK(task_daily, Newcomer, workHard) {
    player.tap("menuTask");
    CHECK_EQ(player.readRow(0, "lbTitle"), "开工福利");
    // Points add up over the claims: 5, then 10 more, then another 10.
    for (const int points : {5, 15, 25}) {
        player.tapRow(0, "btnGetAward");
        CHECK_EQ(activeness(), points);
        player.rest(3);
    }
    picture("paid");
    const double before = diamonds();
    player.tap("day/chest.1");
    CHECK_EQ(diamonds(), before + 10);

    CHECK_EQ(player.readRow("日常推图", "lbCount"), "4/10");
    player.tapRow("日常推图", "btnGo");
    CHECK(player.seesWindow("qyWarPathWnd"));
}

WALK(task_full_day, Veteran, doAllChores) {
    player.tap("menuTask");
    claimFullDay(player);
    player.pressBack();
    player.tap("btnGmActivity");
    player.tapText("每日活跃");
    player.tap("btnGet");
    CHECK_EQ(player.read("btnGet"), "已领取");
    player.rest(3);
    player.pressBack();
    player.tap("btnWelfare");
    player.tapText("送代金券");
    player.tap("day.1");
    CHECK(player.find("day.1/lbTaken"));
}

WALK(task_main, Newcomer) {
    player.tapEach({"menuTask", "tab2"});
    CHECK_EQ(player.readRow(0, "lbDesc"), "玩家达到5级");
    player.tapRow(0, "btnGetAward");
    CHECK_EQ(player.readRow(0, "lbDesc"), "玩家达到8级");
    player.rest(3);
    player.tapRow("第3关", "btnGo");
    CHECK(player.seesWindow("qyWarPathWnd"));
}

WALK(task_week, Veteran, doAllChores) {
    ManualServerClock clock;
    player.tap("menuTask");
    claimFullDay(player);
    // The clock is moved by hand to the next day, and the rest gives client and server time to
    // notice.
    clock.now += kSecondsADay;
    player.rest(15);
    // The new day needs its own deeds; those reported before the walk were claimed yesterday.
    doAllChores(game.role());
    player.pressBack();
    player.rest(5);
    if (player.seesWindow("qyGrowthGiftWnd")) player.pressBack();  // the new day's offer
    player.tap("menuTask");
    claimFullDay(player);
    const double before = diamonds();
    // Claimed after two full days of at least 100 points each.
    player.tap("week/chest.1");
    CHECK_EQ(diamonds(), before + 50);
}
