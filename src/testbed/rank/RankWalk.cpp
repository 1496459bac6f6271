/*
 * Looks through the rank lists, claims the salary of an office and fights a duel from the list.
 * The veteran has to lead the first two lists, as their checks expect.
 */
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"

WALK(rank_lists, Veteran) {
    visitBuilding(player, EBuildingType::Rank);
    player.waitForWindow("qyRankListWnd");
    const std::string self = game.role().game.BaseInfo.RoleName;
    CHECK_EQ(player.readRow(0, "lbName", "listPlayers"), self);
    // Row 0 is the player, who can't look at himself. The duel below therefore takes row 1.
    player.tapRow(0, "", "listPlayers");
    CHECK(player.toast() == "不能查看自己");
    player.tap("tab2");
    CHECK_EQ(player.readRow(0, "lbName", "listPlayers"), self);
    player.tap("tab3");
    CHECK(player.countRows("listPlayers") > 10);
    // Tab 6 is left out here, as its rows stand in listLegions and not in listCommon.
    for (const auto tab : {"tab4", "tab5", "tab7", "tab8"}) {
        player.tap(tab);
        CHECK(player.countRows("listCommon") > 10);
        player.row(self, "listCommon");
    }
    player.tap("tab6");
    CHECK(player.countRows("listLegions") > 3);
}

WALK(rank_office, Veteran) {
    const double coins = g_GameData.Wealth[ECommonAwardType::Arena];
    CHECK(player.find("btnOffice/redDot"));
    player.tap("btnOffice");
    player.waitForWindow("qyOfficeWnd");
    picture("salary");
    player.tap("btnGet");
    CHECK(g_GameData.Wealth[ECommonAwardType::Arena] > coins);
    // The salary must be marked as taken, not only paid; the red dot seen at the start has to be
    // gone at the end.
    CHECK_EQ(g_GameData["OfficeBaseInfo"]["AwardState"].integer(), 1);
    player.tapRow(0);
    CHECK(!player.find("btnGet"));
    picture("highest");
    player.pressBack();
    CHECK(player.find("btnOffice"));
    CHECK(!player.find("btnOffice/redDot"));
}

WALK(rank_duel, Veteran) {
    visitBuilding(player, EBuildingType::Rank);
    player.waitForWindow("qyRankListWnd");
    player.tapRow(1, "", "listPlayers");
    player.tap("btnDuel");
    winBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyRankListWnd");
}
