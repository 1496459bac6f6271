/*
 * Covers belonging to a legion: its emblem and notice, applying to one, founding one and joining
 * any. Setup functions take the role out of its legion, with or without the waiting time that
 * follows. Results are read from the windows and from the server's record of the legion.
 */
#include "localserver/legion/Legion.h"
#include "testbed/Walk.h"

namespace {

void leaveForGood(Role& role) {
    // Leaving comes first, as it is what starts the waiting time that the next call ends.
    leaveLegion(role);
    endJoinCooling(role);
}
// Keeps the waiting time, so that legion_found meets the window for clearing it.
void leaveLately(Role& role) { leaveLegion(role); }

double diamonds() { return g_GameData.Wealth[ECommonAwardType::Diamond]; }

}  // namespace

WALK(legion_town, Veteran) {
    player.tap("menuLegion");
    player.waitForWindow("qyLegionScene");
    player.rest(1);
    picture("members");

    player.tap("btnIcon");
    player.tapRow(2);
    const double before = diamonds();
    player.tap("btnSure");
    CHECK_EQ(diamonds(), before - 300);

    player.tap("btnSign");
    player.type("edSign", "四海之内皆兄弟");
    player.tap("btnSure");
    CHECK(kLegion.of(game.role()).Signature.ends_with("四海之内皆兄弟"));
}

WALK(legion_join, Veteran, leaveForGood) {
    player.tap("menuLegion");
    player.waitForWindow("qyLegionNoWnd");
    player.tap("btnNext");
    CHECK_EQ(player.read("lbPage"), "2/2");
    // Part of a name is enough: the search finds the legion whose full name is checked at the end.
    player.type("edName", "铁骑");
    player.tap("btnSearch");
    CHECK_EQ(player.countRows(), 1);
    player.tap("btnApply");
    // The application has to be accepted first, hence the longer wait.
    player.waitForWindow("qyLegionScene", 60);
    CHECK_EQ(player.read("lbLegionName"), "西凉铁骑");
}

WALK(legion_found, Veteran, leaveLately) {
    player.tap("menuLegion");
    player.tap("btnQuickJoin");
    player.waitForWindow("qyLegionJoinCdClearWnd");
    player.tap("btnClear");
    CHECK_EQ(player.read("lbCooling"), "");

    player.tap("btnCreate");
    player.type("edName", "常胜军");
    player.tap("btnIcon");
    player.tapRow(3);
    // The first btnCreate opened the form. This one founds the legion with the name and emblem
    // chosen.
    player.tap("btnCreate");
    player.waitForWindow("qyLegionScene");
    CHECK_EQ(player.read("lbLegionName"), "常胜军");
    CHECK_EQ(kLegion.of(game.role()).LeaderId, g_GameData.BaseInfo.PlayerId);
}

WALK(legion_join_any, Veteran, leaveForGood) {
    player.tapEach({"menuLegion", "btnQuickJoin"});
    player.waitForWindow("qyLegionScene");
    CHECK(kLegion.of(game.role()).LegionId != 0);
}
