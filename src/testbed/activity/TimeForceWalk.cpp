/*
 * Plays the fight against a boss three ways: won with two allies, bought one more try from the
 * activity page, and given up halfway. lbFights ties them together, as it shows what each way does
 * to the number of tries. Each walk waits for the next window before it taps there, because
 * buttons such as btnFight exist in more than one.
 */
#include "testbed/Walk.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/home/tapEvent.h"

WALK(activity_time_force, Veteran) {
    tapEvent(player, "btnLimitForce");
    player.waitForWindow("qyGmTimeForceFightWnd");
    CHECK_EQ(player.read("lbFights"), "剩余次数：3/3");
    player.tap("btnFight");
    player.waitForWindow("qyGmTimeForceTeamWnd");
    player.tap("tab2");
    CHECK(player.countRows() > 0);
    player.tap("tab1");
    player.tapRow(0, "btnChoose");
    player.tapRow(1, "btnChoose");
    picture("allies");
    player.tap("btnFight");
    player.rest(2);
    picture("march");
    winComingBattle(player, "qyGmTimeForceBalanceWnd");
    player.tap("btnReturn");
    player.waitForWindow("qyGmTimeForceFightWnd");
    // The won battle has used up one of the three tries; compare activity_time_force_given_up.
    CHECK_EQ(player.read("lbFights"), "剩余次数：2/3");
    picture("beaten");
    player.tap("btnBox");
    CHECK_EQ(player.read("lbLife"), "剩余血量：100%");
}

WALK(activity_time_force_page, Veteran) {
    player.tap("btnGmActivity");
    player.waitForWindow("qyGmActivityWnd");
    player.tapText("限时讨伐");
    player.waitForControl("bubble");
    picture("boss");
    player.tap("btnGo");
    player.waitForWindow("qyGmTimeForceFightWnd");
    player.tapEach({"btnBuy", "btnYes"});
    // A bought try is added to the three and may exceed the daily number, hence 4/3.
    CHECK_EQ(player.read("lbFights"), "剩余次数：4/3");
}

WALK(activity_time_force_given_up, Veteran) {
    tapEvent(player, "btnLimitForce");
    player.waitForWindow("qyGmTimeForceFightWnd");
    player.tap("btnFight");
    player.waitForWindow("qyGmTimeForceTeamWnd");
    player.tap("btnFight");
    player.waitForWindow("qyCombatWnd");
    player.tapEach({"btnPause", "btnExit"});
    player.waitForWindow("qyGmTimeForceFightWnd");
    // Leaving through the pause costs no try, so the number is still full.
    CHECK_EQ(player.read("lbFights"), "剩余次数：3/3");
}
