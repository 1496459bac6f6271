/*
 * Claims the awards of a newcomer's first and second week, for single tasks and for points. The
 * functions handed to WALK prepare the role: they move its creation into the past or report deeds,
 * so that the tasks are already fulfilled. The walks for points share earnTwentyPoints, which
 * claims gifts until the first award for points is due.
 */
#include "gamecore/player/newcomer/qyActivityNewerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "testbed/Walk.h"

namespace {

double diamonds() { return g_GameData.Wealth[ECommonAwardType::Diamond]; }

void fightOften(Role& role) { reportDeed(role, Deed::FightInArena, 10); }

/// Came on the server nine days ago.
void comeNineDaysAgo(Role& role) {
    // The age follows from CreateTime, so an earlier one makes the role older: with the day of
    // creation as the first, this is the tenth, in the second week.
    role.game.store("CreateTime", role.game["CreateTime"].whole() - 9 * kSecondsADay);
}

/// On the last day of a week, after doing everything in it.
template <int daysAgo>
void doEverything(Role& role) {
    role.game.store("CreateTime", role.game["CreateTime"].whole() - daysAgo * kSecondsADay);
    // The day starts after the new CreateTime is stored and before the deeds are reported, so that
    // they count at the new age. With daysAgo at 6 that is the seventh day.
    startDay(role);
    constexpr int kLastDeed = 150;
    // Goes through the numbers themselves, whether or not each has a name in Deed, and reports
    // 1000 of each to reach high goals as well.
    for (int deed = 1; deed <= kLastDeed; ++deed) reportDeed(role, static_cast<Deed>(deed), 1000);
}

/// Until the first award for points waits, day by day.
void earnTwentyPoints(Traveller& player, NewerEvent& event) {
    constexpr int kFirstGroup = 1;
    // Only the score ends this loop, so the days together must hold at least twenty points.
    for (int day = 1; event.score() < 20; ++day) {
        player.tap(fmt::format("tab{}", day));
        while (event.score() < 20 && event.hasTaskGift(day, kFirstGroup)) {
            const int before = event.score();
            player.tapRow(0, "btnGetAward");
            // Without this wait the next round would read the old score and tap for a gift already
            // claimed.
            player.waitFor("the points", [&] { return event.score() > before; });
            // A hero's window can come at any moment after the claim and would cover the list, so
            // it is looked for each second.
            for (int second = 0; second < 6; ++second) {
                player.rest(1);
                // Some days begin with a hero.
                if (player.seesWindow("qyPubGetHeroWnd") || player.seesWindow("qyPubGetNewHeroWnd"))
                    player.tap("btnTouch");
            }
        }
    }
}

}  // namespace

WALK(newcomer_week, Newcomer, fightOften) {
    player.tap("btnNewerTask");
    const double before = diamonds();
    player.tapRow("登录游戏", "btnGetAward");
    CHECK_EQ(diamonds(), before + 20);
    player.rest(3);
    player.tapRow("在竞技场挑战10次", "btnGetAward");
    player.rest(3);
    CHECK_EQ(player.read("lbScore"), "2");
    player.tap("group.3");
    picture("offer");
    player.tapEach({"btnBuy", "btnYes"});
    // Only the login's 20 and the offer's price of 500 may count: 1000 diamonds become 520. The
    // arena's award brings none.
    CHECK_EQ(diamonds(), before + 20 - 500);
    player.rest(3);
    player.tapEach({"group.2", "tab2"});
    picture("tomorrow");
    player.tapEach({"tab1", "group.1"});
    player.tapRow("通关第1章", "btnGo");
    CHECK(player.seesWindow("qyWarPathWnd"));
}

WALK(newcomer_second_week, Veteran, comeNineDaysAgo) {
    player.tap("btnNewerNextTask");
    CHECK_EQ(player.countRows(), 18);
    const double before = diamonds();
    player.tapRow("登录游戏", "btnGetAward");
    CHECK(diamonds() > before);
}

WALK(newcomer_points, Newcomer, doEverything<6>) {
    player.tap("btnNewerTask");
    earnTwentyPoints(player, g_Self->kActivityNewerHandler->first);
    player.tap("target.1/icon");
    CHECK_EQ(player.read("target.1/lbTaken"), "已领取");
}

WALK(newcomer_second_points, Veteran, doEverything<14>) {
    player.tap("btnNewerNextTask");
    earnTwentyPoints(player, g_Self->kActivityNewerHandler->next);
    // Read only now, since the gifts before may have brought diamonds too; the target alone must
    // add 288.
    const double before = diamonds();
    player.tap("target.1/icon");
    CHECK_EQ(diamonds(), before + 288);
    CHECK_EQ(player.read("target.1/lbTaken"), "已领取");
}
