/*
 * Plays the seven days, the claw machine with tokens and the turntable. Each role function takes
 * one activity's data out of the role, changes its first item and stores it again, so that a walk
 * starts just before the point it is about: the last level, an exchange or a new round. The walks
 * then compare coins, keys and scores before and after, and wait for windows where an animation
 * comes between.
 */
#include "localserver/Deeds.h"
#include "protocol/activity/Messages.h"
#include "testbed/Walk.h"
#include "testbed/activity/waitForDoll.h"
#include "testbed/home/tapEvent.h"
#include "testbed/vip/payInStore.h"
#include "testbed/wealth.h"

namespace {

using enum ECommonAwardType;

/// Three tasks are done, and the last level of the seven days is near.
void isNearTheTop(Role& role) {
    reportDeed(role, Deed::DrawNormal, 20);
    reportDeed(role, Deed::BuyInShop, 10);
    reportDeed(role, Deed::SpendStamina, 200);
    reportDeed(role, Deed::FightInArena, 10);
    Value events = role.game["ActivityGm"]["SevenDays"];
    // Level 19 with 60 Exp is close enough that the three claims in activity_seven_days reach
    // level 20. Rows count from 0, so row 7, tapped there on the second tab, is the eighth, the
    // next after LowAwardLevel 7.
    events.changeItems()[0].set("Level", 19).set("Exp", 60).set("LowAwardLevel", 7);
    role.game.store("ActivityGm.SevenDays", events);
}

void hasOpenedAllBoxes(Role& role) {
    Value turntable = role.game["ActivityGm"]["LocalTurntable"];
    // activity_turntable_round finds btnReset with all boxes in this state.
    for (Value& box : turntable.changeItems()[0].member("BoxsState").changeItems()) box.set("State", 2);
    role.game.store("ActivityGm.LocalTurntable", turntable);
}

void hasTokens(Role& role) {
    Value machines = role.game["ActivityGm"]["LimitTimeCatcher"];
    for (Value& token : machines.changeItems()[0].member("TargetList").changeItems()) token.set("Count", 2);
    role.game.store("ActivityGm.LimitTimeCatcher", machines);
}

}  // namespace

WALK(activity_seven_days, Veteran, isNearTheTop) {
    player.tapEach({"btnMore", "btnSevenDays"});
    player.tapRow(0, "btnGet");
    player.tapRow(0, "btnGet");
    player.tapRow(0, "btnGet");
    CHECK_EQ(player.read("lbEventLevel"), "20级");
    player.rest(3);

    player.tap("tab2");
    player.tapRow(7, "normal/icon");
    player.rest(3);
    player.tap("btnActive");
    player.tap("btnActive");
    player.tap("btnMoney");
    payAndSeeVipRise(player);
    player.tapRow(19, "bought.1/icon");
    player.waitForWindow("qyAwardMuchWnd");
    player.tap("panel/btnClose");
    CHECK(player.find("milestone/lbTaken"));
    picture("claimed");

    player.tap("tab3");
    CHECK_EQ(player.read("lbScore"), "110");
    player.rest(1);
    player.tapRow(3, "btnScore");
    player.waitForWindow("qyItemBatchWnd");
    player.tap("btnSure");
    // One purchase with the count left as it opens costs 10, from 110 to 100.
    CHECK_EQ(player.read("lbScore"), "100");
}

WALK(activity_time_catcher, Veteran, hasTokens) {
    tapEvent(player, "btnWawaji");
    const double coins = wealth(CatcherCoin);
    for (int coin = 1; coin <= 3; ++coin) {
        player.tap("btnCoin");
        // Checked after each coin, so the next one goes in only when the last has been taken off:
        // coins - 1, then - 2, then - 3.
        CHECK_EQ(wealth(CatcherCoin), coins - coin);
    }
    player.rest(2);
    // Must come right before the grab: it returns while a doll is within reach, and any pause in
    // between would let the doll move on.
    waitForDoll(player);
    player.tap("btnGrab");
    player.rest(3);
    picture("caught");
    // Three coins went in, but one tap on btnGrab may send only one request.
    CHECK_EQ(game.sent(MSG_ID::WS_ActivityGm_LimitTimeCatcherGrab_Req).size(), 1U);
    player.waitForWindow("qyGmTimeCatcherAwardWnd");
    player.waitFor("the claw", [] { return Traveller::read("lbCoins") == "请投币"; });
    player.rest(12);
    player.tap("btnExchange");
    player.rest(1);
    CHECK(player.seesWindow("qyAwardWnd"));
}

WALK(activity_turntable, Veteran) {
    tapEvent(player, "btnTurntable");
    const double keys = wealth(GoldenKey);
    player.tap("btnTen");
    player.rest(1.5);
    picture("turning");
    player.waitForWindow("qyTurntableAwardWnd");
    // Ten turns cost ten keys. This is checked before btnAgain, which would change the number once
    // more.
    CHECK_EQ(wealth(GoldenKey), keys - 10);
    player.tap("btnAgain");
    player.waitForWindow("qyTurntableAwardWnd");
    player.tap("btnOk");
    player.tap("box.1/btnBox");
    player.rest(3);
    player.tap("box.3/btnBox");
    player.tap("btnOk");
    player.tap("btnRank");
    CHECK(player.countRows() > 0);
}

WALK(activity_turntable_round, Veteran, hasOpenedAllBoxes) {
    tapEvent(player, "btnTurntable");
    player.tap("btnReset");
    // The check waits for the answer, so it passes once the reset has made the button go away.
    CHECK(!player.find("btnReset"));
}
