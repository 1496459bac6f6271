/*
 * Plays two prize draws, one paid in privilege coins and one in treasure coins, and opens the
 * boxes earned by the number of draws. The preparations give just enough coins for the draws made,
 * so the totals on screen can be checked exactly.
 */
#include "testbed/Walk.h"
#include "testbed/home/tapEvent.h"
#include "testbed/wealth.h"
namespace {

using enum ECommonAwardType;

// The 12 privilege coins pay for two single draws and one of ten. The 6 treasure coins pay for one
// of five and a single one, after which none are left.
void hasCoins(Role& role) {
    role.game.BaseInfo.Level = 30;
    role.earn(PrivilegeCoin, 12);
    role.earn(TreasureCoin, 6);
}

// Makes the first box claimable without any draws being played: the first entry gets 10 draws and
// its first box State 1. The changed value is then stored back in the role.
void hasDrawnOften(Role& role) {
    hasCoins(role);
    Value draws = role.game["ActivityGm"]["RobTreasure"];
    draws.changeItems()[0].set("TotalTimes", 10).member("BoxsState").changeItems()[0].set("State", 1);
    role.game.store("ActivityGm.RobTreasure", draws);
}

}  // namespace

WALK(welfare_privilege_draw, Newcomer, hasCoins) {
    tapEvent(player, "btnPrivilegeDraw");
    player.tap("btnOnce");
    player.waitForWindow("qyPrivilegeDrawAwardWnd");
    player.tap("btnAgain");
    player.waitForWindow("qyPrivilegeDrawAwardWnd");
    player.tap("btnOk");
    CHECK_EQ(wealth(PrivilegeCoin), 10);

    player.tapEach({"tkEffect", "btnSeveral"});
    player.rest(6);
    picture("light");
    // Ten draws with the effect on take longer, hence the higher limit.
    player.waitForWindow("qyPrivilegeDrawAwardWnd", 60);
    picture("ten");
    player.tap("btnOk");
    // The two single draws and the ten.
    CHECK(player.seesText("累计抽取12次"));
    const double diamonds = wealth(Diamond);
    player.tap("box1/btnBox");
    CHECK_EQ(wealth(Diamond), diamonds + 50);
    player.rest(3);
    player.tap("box2/btnBox");
    picture("box");
    player.tap("btnOk");
    player.tap("btnRate");
}

WALK(welfare_robber_draw, Newcomer, hasCoins) {
    tapEvent(player, "btnRobber");
    player.tap("btnSeveral");
    player.waitForWindow("qyRobberAwardWnd");
    player.tap("btnOk");
    player.tapEach({"tkEffect", "btnOnce"});
    player.rest(1);
    picture("light");
    player.waitForWindow("qyRobberAwardWnd");
    picture("one");
    // The coins are used up, so this draw must fail with a toast and open the coin offer.
    player.tap("btnAgain");
    CHECK(player.toast().starts_with("宝藏币"));
    CHECK(player.seesWindow("qyCoinGiftWnd"));
    player.pressBack();
    player.tap("btnOk");
    // Five and one; the refused draw doesn't count.
    CHECK_EQ(player.read("lbTotal"), "6");
    player.tap("btnRate");
    player.pressBack();
    player.tap("btnCoins");
    CHECK(player.seesWindow("qyCoinGiftWnd"));
}

WALK(welfare_robber_box, Newcomer, hasDrawnOften) {
    tapEvent(player, "btnRobber");
    const double diamonds = wealth(Diamond);
    player.tap("box1/btnBox");
    CHECK_EQ(wealth(Diamond), diamonds + 50);
}
