#include "gamelogic/legion/Openers.h"
#include "localserver/legion/Legion.h"
#include "testbed/Walk.h"
#include "testbed/combat/winBattle.h"

namespace {

const Legion& legionOf(LocalGame& game) { return kLegion.of(game.role()); }

}  // namespace

WALK(legion_offices, Veteran) {
    showLegionMemberWnd();
    player.rest(1);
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
    showLegionMemberWnd();
    player.tap("tab2");
    player.rest(0.5);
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

WALK(legion_rename, Veteran) {
    showLegionMemberWnd();
    player.tap("btnRename");
    player.type("edName", "汉室旧部");
    player.tap("btnSure");
    CHECK_EQ(player.read("lbLegionName"), "汉室旧部");
    CHECK_EQ(legionOf(game).LegionName, "汉室旧部");
}

WALK(legion_sparring, Veteran) {
    showLegionMemberWnd();
    player.rest(0.5);
    player.tapRow(2);
    player.rest(0.5);
    player.tap("btnChallenge");
    winBattle(player);
    player.tap("btnReturn");
}

WALK(legion_welfare, Veteran) {
    showLegionWelfare();
    player.tapRow(0, "btnClaim");
    player.waitForWindow("qyAwardWnd");
    player.rest(1);
    player.tap("btnClose");
    player.rest(1);
    CHECK_EQ(player.readRow(0, "btnClaim"), "已领取");
    picture("taken");
}
