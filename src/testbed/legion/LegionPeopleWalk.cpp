/*
 * Plays a veteran's dealings with the legion: giving a post, expelling, taking applicants,
 * leaving, renaming, sparring and claiming welfare. The walks tap through the client's windows
 * and, where the legion itself changes, compare what is shown with the server's record, read
 * afresh through legionOf. All but the welfare walk begin with lookAtMembers, so rows are counted
 * and tapped in the list of members. A walk keeps names and sizes from before a change, since its
 * checks are differences.
 */
#include "localserver/legion/Legion.h"
#include "testbed/Walk.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/common/closeGains.h"
#include "testbed/legion/visitLegion.h"

namespace {

const Legion& legionOf(LocalGame& game) { return kLegion.of(game.role()); }

void lookAtMembers(Traveller& player) {
    visitLegion(player, "members");
    player.rest(1);
}

}  // namespace

WALK(legion_offices, Veteran) {
    lookAtMembers(player);
    // The member is remembered by name, so the later taps find the same one even if the new post
    // moves the row.
    const std::string member = player.readRow(4, "lbName");
    const std::size_t advisers = legionOf(game).Adviser.size();
    player.tapRow(member);
    player.rest(0.5);
    player.tap("btnManage");
    player.tapRow(1);
    picture("adviser-chosen");
    player.tap("btnConfirm");
    CHECK_EQ(legionOf(game).Adviser.size(), advisers + 1);
    CHECK_EQ(player.readRow(member, "lbPost"), "副团长");

    // Counted before the expulsion, because the window, the server's list and the label must all
    // agree on one less: 20 rows become 19, and the label reads "19/27".
    const int members = player.countRows();
    player.tapRow(member);
    player.rest(0.5);
    player.tap("btnManage");
    player.tap("btnExpel");
    player.rest(0.5);
    picture("asks-to-expel");
    player.tap("btnYes");
    CHECK_EQ(player.countRows(), members - 1);
    CHECK_EQ(static_cast<int>(legionOf(game).Members.size()), members - 1);
    CHECK_EQ(player.read("lbCount"), fmt::format("{}/27", members - 1));

    player.tap("tab3");
    CHECK(player.readRow(0, "lbLog").starts_with(member));
}

WALK(legion_applicants, Veteran) {
    const std::size_t members = legionOf(game).Members.size();
    lookAtMembers(player);
    player.tap("tab2");
    player.rest(0.5);
    // With 5 waiting, accepting leaves 4, refusing leaves 3 and refusing all leaves 0. Row 0 is
    // tapped twice, as the next applicant moves up once the first is gone.
    const int waiting = player.countRows();
    player.tapRow(0, "btnAccept");
    CHECK_EQ(player.countRows(), waiting - 1);
    CHECK_EQ(legionOf(game).Members.size(), members + 1);
    player.tapRow(0, "btnRefuse");
    CHECK_EQ(player.countRows(), waiting - 2);
    player.tap("btnRefuseAll");
    CHECK_EQ(player.countRows(), 0);

    player.tap("btnTerms");
    player.tap("btnPrevType");
    player.tap("btnNextLevel");
    player.rest(0.5);
    picture("terms-changed");
    player.tap("btnConfirm");
    CHECK_EQ(player.read("lbTerms"), "2级可加入");
    CHECK_EQ(legionOf(game).Confirm, 0);
    player.rest(3);
    player.tap("btnRecruit");
    CHECK_EQ(player.toast(), "招募信息已发送到世界频道");
}

WALK(legion_leave, Veteran) {
    lookAtMembers(player);
    player.tapRow(1);
    player.rest(0.5);
    player.tap("btnManage");
    player.tapRow(0);
    player.tap("btnConfirm");
    player.tap("btnYes");
    CHECK_EQ(player.readRow(0, "lbPost"), "团长");
    // Row 0 must still show a leader, but no longer the player: the post has passed on and not
    // vanished. Only then does the walk quit.
    CHECK(legionOf(game).LeaderId != game.role().game.BaseInfo.PlayerId);
    player.tap("btnQuit");
    player.tap("btnYes");
    // A LegionId of 0 means no legion, and the same menu entry must then open the window for those
    // without one.
    CHECK_EQ(legionOf(game).LegionId, 0);
    player.waitForWindow("qyMainWnd");
    player.tap("menuLegion");
    player.waitForWindow("qyLegionNoWnd");
}

WALK(legion_rename, Veteran) {
    lookAtMembers(player);
    player.tap("btnRename");
    player.type("edName", "先锋");
    player.tap("btnSure");
    // Typing adds to what the box holds: 先锋 behind 桃园义军 gives 桃园义军先锋.
    CHECK_EQ(player.read("lbLegionName"), "桃园义军先锋");
    CHECK_EQ(legionOf(game).LegionName, "桃园义军先锋");

    player.tap("btnRename");
    player.waitForWindow("qyLegionJoinCdClearWnd");
    player.tap("btnClear");
    // A second renaming so soon meets the waiting time first. Clearing it sets RenamedTm to 0,
    // after which the same button opens the window for the name.
    CHECK_EQ(legionOf(game).RenamedTm, 0);
    player.tap("btnRename");
    player.waitForWindow("qyChangeNameWnd");
}

WALK(legion_sparring, Veteran) {
    lookAtMembers(player);
    player.tapRow(2);
    player.rest(0.5);
    player.tap("btnChallenge");
    winBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyLegionScene");
}

WALK(legion_welfare, Veteran) {
    visitLegion(player, "welfare");
    player.tapRow(0, "btnClaim");
    closeGains(player);
    CHECK_EQ(player.readRow(0, "btnClaim"), "已领取");
    picture("taken");
}
