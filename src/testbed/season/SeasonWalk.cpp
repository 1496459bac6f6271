/*
 * Plays through the season window, its gifts and tasks, and looks at the server's rankings. Each
 * gain is measured by reading diamonds or badges just before a tap and comparing afterwards. The
 * helpers here prepare the role's day and count badges.
 */
#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "localserver/TestSwitches.h"
#include "testbed/Walk.h"
#include "testbed/home/tapEvent.h"

namespace {

void drawOften(Role& role) {
    startDay(role);
    reportDeed(role, Deed::DrawNormal, 120);
    reportDeed(role, Deed::FinishDailyTask, 45);
}

// An item that isn't in the bag gives a null entry, which counts as 0, so the comparisons also
// work before the first badge is earned.
int badges() {
    const ItemEntry* held = g_GameData.BagItemList.find(2053901);
    return held ? held->Count : 0;
}

}  // namespace

WALK(season_month, Veteran, drawOften) {
    const double before = g_GameData.Wealth[ECommonAwardType::Diamond];
    tapEvent(player, "btnSeason");
    player.tap("btnClaim");
    CHECK_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], before + 666);
    CHECK(player.seesWindow("qySeasonWnd"));

    player.rest(3);
    player.tap("btnGift");
    const int held = badges();
    player.tap("btnClaim");
    CHECK(badges() > held);
    player.rest(3);
    player.pressBack();

    player.tap("btnTasks");
    // Row 0 is claimed each time, which relies on a paid task leaving the top. The totals grow by
    // 40, 40, 60, 40 and 40.
    for (const int score : {40, 80, 140, 180, 220}) {
        player.tapRow(0, "btnGetAward");
        CHECK_EQ(player.read("lbTotal"), std::to_string(score));
    }
    const int earned = badges();
    player.tap("step.1/icon");
    CHECK_EQ(badges(), earned + 10);
    player.rest(3);
    player.tapRow("与好友互动16次", "btnGo");
    CHECK(player.seesWindow("qyFriendWnd"));
}

WALK(season_surprise, Veteran) {
    constexpr int kLuckySeed = 2;
    // Set before the gift is opened, because the walk then waits for the big award, which not
    // every draw need bring.
    game.switches().seed = kLuckySeed;
    tapEvent(player, "btnSeason");
    player.tap("btnClaim");
    player.rest(3);
    player.tapEach({"btnGift", "btnClaim"});
    player.waitForWindow("qySeasonBigAwardWnd");
    const int held = badges();
    player.tap("btnClaim");
    CHECK(badges() >= held + 66);
}

WALK(rank_open_server, Veteran) {
    player.tap("btnMainOsRank");
    CHECK(player.countRows() > 10);
    player.tapRow(1, "award.1");
    player.waitForWindow("qyBoxPreViewWnd");
    player.pressBack();
    player.tapText("军团排行");
    CHECK_EQ(player.countRows(), 7);
    player.tapText("关卡排行");
    CHECK(player.countRows() > 10);
}
