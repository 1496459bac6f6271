/*
 * Covers friends from gifts and requests to duels, blocking, shared bosses and invitations. The
 * walks tap through the friend window and compare what it shows with the client's wealth or with
 * the friend list saved on the local server. Totals are noted beforehand and checked as
 * differences, so the walks don't depend on how much the veteran starts with.
 */
#include "gamelogic/friends/Openers.h"
#include "localserver/Cast.h"
#include "localserver/friends/Friendships.h"
#include "localserver/friends/Invitations.h"
#include "testbed/Walk.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/home/tapEvent.h"

namespace {

double friendPoints() { return g_GameData.Wealth[ECommonAwardType::FriendPoint]; }
std::size_t friendCount(LocalGame& game) { return kFriends.of(game.role()).List.size(); }

}  // namespace

WALK(friends_gifts, Veteran) {
    player.tap("menuFriend");
    const double before = friendPoints();
    player.tapRow(0, "btnGet");
    CHECK_EQ(friendPoints(), before + 10);
    player.tapRow(0, "btnGive");
    CHECK(kFriends.of(game.role()).List.front().FriendsBaseData.GiveFriendPoint == 1);
    player.rest(0.5);
    picture("one-gift");
    player.tap("btnGetAll");
    // Still measured from the start: 10 points came from the single gift, so the remaining gifts
    // must bring 50.
    CHECK_EQ(friendPoints(), before + 60);
    player.tap("btnGiveAll");
    player.rest(3);
    picture("all-gifts");
}

WALK(friends_make, Veteran) {
    const std::size_t before = friendCount(game);
    player.tap("menuFriend");
    player.tap("tab3");
    player.rest(0.5);
    player.tapRow(0, "btnAccept");
    CHECK_EQ(player.countRows(), 1);
    player.tapRow(0, "btnRefuse");
    CHECK_EQ(player.countRows(), 0);
    // Of the two requests only the accepted one adds a friend; the refused one merely leaves the
    // list.
    CHECK_EQ(friendCount(game), before + 1);

    player.tap("tab5");
    player.rest(0.5);
    // The name is kept because the new friend's row in the first tab isn't known; the deletion
    // below finds it by this name.
    const std::string stranger = player.readRow(0, "lbName");
    player.tapRow(0, "btnAdd");
    CHECK_EQ(friendCount(game), before + 2);
    player.rest(3);

    player.tap("tab4");
    player.type("edName", "江东");
    player.tap("btnSearch");
    CHECK(player.countRows() > 0);
    player.rest(0.5);
    picture("found");

    player.tap("tab1");
    player.rest(0.5);
    player.tapRow(stranger);
    player.tap("btnDeleteFriend");
    player.tap("btnYes");
    // Accepting and adding made two more friends, and the deletion takes one back. With 10 at the
    // start that is 12, then 11, both in the saved list and in the rows shown.
    CHECK_EQ(friendCount(game), before + 1);
    CHECK_EQ(player.countRows(), static_cast<int>(before) + 1);
}

WALK(friends_interact, Veteran) {
    player.tap("menuFriend");
    player.tap("tab2");
    player.rest(0.5);
    player.tapRow(0, "btnInteract");
    player.waitForWindow("qyFriendJiaohuWnd");
    CHECK_EQ(std::stoi(player.read("lbNextLevel")), std::stoi(player.read("lbFriendLevel")) + 1);
    player.tap("action.5/btnAction");
    player.waitForWindow("qyFriendBubbleWnd");
    picture("bubble");
    // The window behind is checked only after the bubble has gone by itself; nothing is tapped to
    // close it.
    player.waitFor("the bubble to be gone", [&] { return !player.seesWindow("qyFriendBubbleWnd"); });
    CHECK(player.find("lbDone"));
    picture("done");
    player.pressBack();
    // The interaction was started from row 0, but its mark is expected in row 5, so the list is in
    // another order afterwards.
    CHECK_EQ(player.readRow(5, "btnInteract"), "已互动");
}

WALK(friends_duel, Veteran) {
    player.tap("menuFriend");
    player.rest(0.5);
    player.tapRow(0);
    player.tap("btnDuel");
    winBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyFriendWnd");
    // The duel is saved as an action of the first friend, and the interaction window must then
    // tell of the victory.
    CHECK_EQ(kFriends.of(game.role()).List.front().ActionList.size(), 1U);
    player.tap("tab2");
    player.rest(0.5);
    player.tapRow(0, "btnInteract");
    CHECK(player.seesText("大获全胜"));
}

WALK(friends_blocked, Veteran) {
    player.tap("menuFriend");
    player.rest(0.5);
    const std::string name = player.readRow(0, "lbName");
    player.tapRow(0);
    player.tap("btnBlock");
    player.tap("btnYes");
    player.rest(3);
    player.tap("tab6");
    // The name was read before blocking, so this shows that the same friend has arrived in the
    // blocked list.
    CHECK_EQ(player.readRow(0, "lbName"), name);
    player.tapRow(0, "btnRemove");
    CHECK_EQ(player.countRows(), 0);
}

WALK(friends_boss, Veteran) {
    tapEvent(player, "btnFriendBoss");
    CHECK_EQ(player.countRows(), 1);
    CHECK_EQ(player.readRow(0, "lbHp"), "60%");
    player.tapRow(0);
    player.tap("btnFight");
    winBattle(player, "qyFriendBossBalanceWnd");
    player.rest(2);
    CHECK(player.find("killedByPlayer"));
    picture("beaten");
    player.tap("btnAgain");
    // A beaten boss can't be fought again: the button answers with a toast and the result window
    // stays open for the return.
    CHECK_EQ(player.toast(), "该首领已被击败");
    player.tap("btnReturn");
    player.waitForWindow("qyShowFriendBossWnd");
    CHECK(player.find("spKilled"));
    player.rest(1);
    picture("afterwards");
}

WALK(friends_boss_found, Veteran) {
    player.tapEach({"btnFight", "chapter.1", "level.3"});
    player.tap("btnBatchSweep");
    player.waitForControl("btnContinueTen");
    player.tap("btnClose");
    // The boss comes up by itself once the sweep's window is closed, with all three fights left.
    player.waitForWindow("qyShowFriendBossWnd");
    CHECK_EQ(player.read("lbFights"), "3/3");
}

WALK(friends_invite, Veteran) {
    const auto diamonds = [] { return g_GameData.Wealth[ECommonAwardType::Diamond]; };
    player.tapEach({"menuFriend", "btnInvite"});
    player.type("inputNum", inviteCodeOf(cast().front().BaseInfo.PlayerId));
    player.tap("btnBind");
    // Read after the code is bound, so that only the reward in the row counts. It is read again
    // below, before the second tab's reward.
    double before = diamonds();
    player.tapRow(0, "btnGet");
    CHECK_EQ(diamonds(), before + 100);
    player.rest(3);
    player.tap("tab2");
    before = diamonds();
    player.tap("btnGet");
    CHECK_EQ(diamonds(), before + 200);
}
