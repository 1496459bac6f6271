/*
 * Plays the fighting of the legions' war: a lost and a won duel, gathering, a boss and the awards
 * afterwards. Each walk starts with a WarClock in the fighting phase. For most, standAt then
 * writes the position into the server's record, asks for the details anew and opens the point, and
 * enterBattlefield goes on from there into the battle. Changes are made on the server's side
 * through kLegionWar and seen on the client's through war(), so a request has to lie between them.
 */
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "localserver/legionwar/WarFighters.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/qyWarMapPointTable.h"
#include "testbed/Walk.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/home/tapEvent.h"
#include "testbed/legionwar/WarClock.h"

namespace {

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

bool hasEnemies(const Role& role, int pointId) {
    // At a deserted point the list is empty and any_of gives false, so it counts as free of
    // enemies.
    const auto fighters = fightersAt(role, pointId);
    return std::ranges::any_of(
        fighters, [&](const WarFighter& fighter) { return fighter.ForceId != kLegionWar.of(role).ForceId; });
}

/// Where the forces meet.
int findEnemies(const Role& role) {
    int found = 0;
    // The search doesn't stop at the first hit, so the last point in the table's order wins: with
    // enemies at the second and the fifth point, the fifth is taken. Without any, the result stays
    // 0.
    for (const qyWarNodeRecord& point : g_WarMapPointTable.records())
        if (hasEnemies(role, point.pointId)) found = point.pointId;
    return found;
}

/// From the city to the map and what it tells of a point, without the marches between.
void standAt(Traveller& player, Role& role, int pointId) {
    player.waitFor("the fighting", [] { return war().getState() == ELegionWarState::Fighting; });
    tapEvent(player, "btnLegionWar");
    player.waitForWindow("qyLegionWarForceMain");
    // This changes the server's record only. The client knows the new place after the request
    // below, and btnOwnPlace would lead to the old one before that.
    kLegionWar.of(role).Self.ToPoint = pointId;
    ask::WS_LegionWar_GetDetail_Req(true);
    player.rest(1);
    player.tap("btnOwnPlace");
    player.rest(1);  // the map flies there
    player.tap(fmt::format("point.{}", pointId));
}

void enterBattlefield(Traveller& player, Role& role, int pointId = 0) {
    // A pointId of 0 stands for no choice, and the enemies are looked for.
    standAt(player, role, pointId != 0 ? pointId : findEnemies(role));
    player.tap("btnEnter");
    player.waitForWindow("qyLegionWarBattleFieldWnd");
    player.rest(1);
}

}  // namespace

WALK(legionwar_defeat, Veteran) {
    WarClock clock(ELegionWarState::Fighting);
    enterBattlefield(player, game.role());
    player.tap("btnFight");
    loseComingBattle(player, "qyLegionWarBalanceWnd");
    CHECK_EQ(player.read("lbResult"), "挑战失败");
    player.tap("btnReturn");
    player.waitForWindow("qyLegionWarForceMain");
    player.tapEach({"btnYes", "btnCancelBack"});
    player.waitForWindow("qyLegionWarBackWnd");
    // Reviving ends the way back: the button for going back is offered again, and all 20 attacks
    // are there.
    player.tap("btnRevive");
    CHECK(player.find("btnBack"));
    CHECK(player.seesText("进攻次数：20/20"));
}

WALK(legionwar_duel, Veteran) {
    WarClock clock(ELegionWarState::Fighting);
    enterBattlefield(player, game.role());
    player.tap("btnRules");
    player.waitForWindow("qyLegionWarRuleWnd");
    player.pressBack();
    player.tap("btnFight");
    player.rest(2);
    picture("charge");
    winComingBattle(player, "qyLegionWarBalanceWnd");
    CHECK_EQ(player.read("lbResult"), "挑战胜利");
    player.tap("btnReturn");
    player.waitForWindow("qyLegionWarBattleFieldWnd");
    // Exactly one, so the role must come into the walk without kills.
    CHECK_EQ(kLegionWar.of(game.role()).Kills, 1);

    player.tap("btnClose");
    player.waitForWindow("qyLegionWarForceMain");
    player.tap("btnLog");
    CHECK(player.readRow(0, "lbLog").starts_with("您在【"));
    player.tap("panel/btnClose");
    player.tap("btnRank");
    CHECK(player.countRows("listLegions") > 3);
    player.tap("tab4");
    player.row(game.role().game.BaseInfo.RoleName, "listPlayers");
}

WALK(legionwar_gather, Veteran) {
    WarClock clock(ELegionWarState::Fighting);
    const auto& points = g_WarMapPointTable.records();
    // The first point with awards is used at once, so the table must hold at least one.
    const int mine = std::ranges::find_if(points, [](const qyWarNodeRecord& point) {
                         return !point.resAwardList.empty();
                     })->pointId;
    standAt(player, game.role(), mine);
    player.tap("btnGather");
    CHECK(player.find("lbGatherIn"));
    player.rest(3);
    player.tap("warPoint/btnMark");
    CHECK_EQ(war().LegionWarDetail.MarkPoint, mine);
}

WALK(legionwar_boss, Veteran) {
    // The two times are in seconds: the boss is visited 660 seconds, or eleven minutes, after the
    // fighting began, and 60 more pass between the two attempts.
    constexpr int kBossCamp = 1305, kBossHasCome = 660, kRested = 60;
    WarClock clock(ELegionWarState::Fighting);
    clock.pass(kBossHasCome);
    enterBattlefield(player, game.role(), kBossCamp);
    player.tap("btnFight");
    player.waitForWindow("qyCombatWnd");
    // The first fight is broken off, which must lead back to the battlefield. The second comes
    // only after the rest and is won for the buff checked at the end.
    player.tapEach({"btnPause", "btnExit"});
    player.waitForWindow("qyLegionWarBattleFieldWnd");
    clock.pass(kRested);
    player.tap("btnFight");
    winComingBattle(player, "qyLegionWarBossBalanceWnd");
    player.tap("btnReturn");
    player.waitForWindow("qyLegionWarBattleFieldWnd");
    CHECK(!war().LegionWarDetail.BuffList.empty());
}

WALK(legionwar_result, Veteran) {
    WarClock clock(ELegionWarState::Fighting);
    ask::WS_LegionWar_GetDetail_Req();
    player.waitFor("the war", [] { return war().LegionWarDetail.LegionWarSelfInfo.has_value(); });
    // Enough for the award claimed below, which asks for 250. It is set while the fighting lasts,
    // so that it is there when the war ends.
    kLegionWar.of(game.role()).Self.DKP = 300;
    clock.goTo(ELegionWarState::Normal);
    player.waitFor("its end", [] { return war().getState() == ELegionWarState::Normal; });
    tapEvent(player, "btnLegionWar");
    player.waitForWindow("qyLegionWarResultWnd");
    player.tapEach({"tab2", "btnAchieve"});
    player.tapRow("累计获得250战功", "btnClaim");
    // Looks at the front of the list, so the award for 250 has to stand first in it.
    player.waitFor("the award", [] { return war().AchieveList.front().State == ClaimState::Taken; });
    player.rest(1);
    picture("claimed");
    player.tapEach({"panel/btnClose", "btnAward"});
    player.row("名及以后", "listPlaces");
    picture("last_places");
    player.tapEach({"tab2", "tab3", "tab4", "tab5"});
    CHECK_EQ(player.countRows("listPlaces"), 6);
}
