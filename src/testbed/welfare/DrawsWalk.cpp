/*
 * Tries the welfare draws: the wheel of wishes, the lucky diamonds and the online boxes.
 * Currencies come from wealth and the state of the first box slot from the raw game data, so the
 * walks can check the result behind the animation. Rests between taps give the animations time to
 * run.
 */
#include "gamelogic/welfare/Openers.h"
#include "testbed/Walk.h"
#include "testbed/home/tapEvent.h"
#include "testbed/wealth.h"

namespace {

using enum ECommonAwardType;

// The id counts as false while the slot is empty, which is how the walk tells a waiting box from
// an opened one.
const Value& boxInFirstSlot() { return g_GameData["ActivityAct"]["OnlineBox"]["SlotList"][0]["BoxId"]; }

// One ticket pays for exactly one run after the free one.
void hasTicket(Role& role) { role.earn(WishTicket, 1); }

}  // namespace

WALK(welfare_wishes, Newcomer, hasTicket) {
    player.tap("btnWelfare");
    player.tapText("愿望转盘");
    CHECK(player.seesText("免费"));
    player.tap("btnRun");
    player.rest(2.5);
    picture("turning");
    CHECK_EQ(player.read("lbRuns"), "199");
    player.rest(4);

    // The free run is spent, so this one takes the ticket and leaves 0.
    player.tap("btnRun");
    player.rest(9);
    CHECK_EQ(wealth(WishTicket), 0);
    // With neither a free run nor a ticket, the tap must offer to buy tickets.
    player.tap("btnRun");
    CHECK(player.seesWindow("qyItemBatchWnd"));
    player.pressBack();

    player.tap("btnRate");
    CHECK(player.seesText("16.67%"));  // of the six that are left
}

WALK(welfare_other_wishes, Newcomer, hasTicket) {
    player.tap("btnWelfare");
    player.tapText("愿望转盘");
    // The label must start with a number, or stoi throws.
    const int refreshes = std::stoi(player.read("lbRefreshes"));
    player.tapEach({"btnRefresh", "btnYes"});
    CHECK_EQ(player.read("lbRefreshes"), std::to_string(refreshes - 1));
}

WALK(welfare_lucky_diamond, Newcomer) {
    player.tap("btnWelfare");
    player.tapText("聚财山庄");
    player.tap("btnRate");
    CHECK_EQ(player.readRow(4, "lbRate"), "5.00%");
    player.pressBack();

    const double diamonds = wealth(Diamond);
    player.tap("btnDraw");
    player.rest(1.5);
    picture("rolling");
    CHECK_EQ(wealth(Diamond), diamonds - 88);
    CHECK(wealth(Diamond) > diamonds);
    player.rest(3);
    CHECK(player.seesText("VIP1可参与"));
}

WALK(welfare_online_boxes, Newcomer) {
    tapEvent(player, "btnOnlineBox");
    player.tap("btnGetBox");
    player.tap("box.3/btnBox");
    player.pressBack();
    player.tap("btnRoll");
    player.rest(1);
    picture("rolling");
    // The button's return marks the end of the roll; the box is looked for in its slot after that.
    player.waitForControl("btnGetBox");
    CHECK(boxInFirstSlot().truth());
    picture("waiting");

    const double diamonds = wealth(Diamond);
    player.tap("slot.1/btnBox");
    picture("box");
    player.tapEach({"btnOpen", "btnYes"});
    CHECK(!boxInFirstSlot().truth());
    CHECK(wealth(Diamond) < diamonds);
}
