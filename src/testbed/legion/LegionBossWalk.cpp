/*
 * Fights the legion's boss once in defeat and once in victory, and checks what each outcome does
 * to the fights left and the awards. Both walks come in through openBosses and pass the halo
 * window before the battle. A helper then decides the battle, so the result doesn't depend on
 * strength.
 */
#include "testbed/Walk.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/common/closeGains.h"
#include "testbed/legion/visitLegion.h"

namespace {

double diamonds() { return g_GameData.Wealth[ECommonAwardType::Diamond]; }

void openBosses(Traveller& player) {
    visitLegion(player, "boss");
    player.waitForWindow("qyLegionBossWnd");
}

}  // namespace

WALK(legion_boss, Veteran) {
    openBosses(player);
    CHECK_EQ(player.read("lbFights"), "3/3");
    player.tapRow(0, "btnClaim");
    closeGains(player);
    CHECK_EQ(player.readRow(0, "btnClaim"), "已领取");
    // Rows count from 0, so this is boss 5, the one that the second walk slays.
    player.tapRow(4, "btnRank");
    player.waitForWindow("qyLegionBossDamageRankWnd");
    CHECK(player.countRows() > 2);
    player.pressBack();
    player.tap("btnRankAward");
    CHECK_EQ(player.countRows(), 40);
    player.pressBack();

    const double before = diamonds();
    player.tap("btnFight");
    player.waitForWindow("qyLegionBossHaloWnd");
    player.tap("halo.1/tick");
    CHECK_EQ(player.read("dgCost"), "50");
    picture("halo-chosen");
    player.tapEach({"btnFight", "btnYes", "btnStart"});
    // The halo is paid for when the battle starts, so the cost is checked before the outcome is
    // decided.
    CHECK_EQ(diamonds(), before - 50);
    loseComingBattle(player, "qyLegionBossBalanceWnd");
    player.rest(1);
    picture("damage");
    CHECK_EQ(player.read("lbFights"), "剩余次数：2/3");
    player.tap("btnStat");
    player.waitForWindow("qyBalanceWnd");
    player.pressBack();

    player.tap("btnAgain");
    player.waitForWindow("qyLegionBossHaloWnd");
    player.pressBack();
    // Backing out of the halo window costs no fight: the lost one took the count from 3 to 2, and
    // there it stays.
    CHECK_EQ(player.read("lbFights"), "2/3");
}

WALK(legion_boss_slain, Veteran) {
    openBosses(player);
    player.tap("btnFight");
    player.waitForWindow("qyLegionBossHaloWnd");
    // Without a halo there is nothing to pay, so no btnYes follows as it does in the walk above.
    player.tap("btnFight");
    winBattle(player, "qyLegionBossBalanceWnd");
    CHECK_EQ(player.read("lbFights"), "5号首领已被击败");
    player.tap("btnAgain");
    // A slain boss can't be fought again. The button only says so, and the window stays for
    // btnReturn.
    CHECK_EQ(player.toast(), "5号首领已被击败");
    player.tap("btnReturn");
    player.waitForWindow("qyLegionBossWnd");
    CHECK_EQ(player.read("btnFight"), "挑战6号首领");
    picture("next-boss");
    player.tapRow(4, "btnBox");
    closeGains(player);
    CHECK_EQ(player.readRow(4, "btnClaim"), "已领取");
    player.tap("btnClose");
    player.waitForWindow("qyLegionScene");
}
