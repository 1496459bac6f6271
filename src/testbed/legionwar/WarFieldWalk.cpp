#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "localserver/legionwar/WarFighters.h"
#include "tables/legionwar/qyWarMapPointTable.h"
#include "testbed/Walk.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/home/tapEvent.h"
#include "testbed/legionwar/WarClock.h"

namespace {

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

bool hasEnemies(const Role& role, int pointId) {
    const auto fighters = fightersAt(role, pointId);
    return std::ranges::any_of(
        fighters, [&](const WarFighter& fighter) { return fighter.ForceId != kLegionWar.of(role).ForceId; });
}

/// Where the forces meet.
int findEnemies(const Role& role) {
    int found = 0;
    for (const qyWarNodeRecord& point : g_WarMapPointTable.records())
        if (hasEnemies(role, point.pointId)) found = point.pointId;
    return found;
}

/// From the city over the map to a point's battlefield, without the marches between.
void enterBattlefield(Traveller& player, Role& role, int pointId = 0) {
    player.waitFor("the fighting", [] { return war().getState() == ELegionWarState::Fighting; });
    tapEvent(player, "btnLegionWar");
    player.waitForWindow("qyLegionWarForceMain");
    const int goal = pointId != 0 ? pointId : findEnemies(role);
    kLegionWar.of(role).Self.ToPoint = goal;
    g_WsMsgHandler->WS_LegionWar_GetDetail_Req(true);
    player.rest(1);
    player.tap("btnOwnPlace");
    player.rest(1);  // the map flies there
    player.tapEach({fmt::format("point.{}", goal), "btnEnter"});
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
    CHECK_EQ(kLegionWar.of(game.role()).Kills, 1);

    player.tap("btnClose");
    player.waitForWindow("qyLegionWarForceMain");
    player.tap("btnLog");
    CHECK(player.readRow(0, "lbLog").starts_with("你在["));
    player.tap("panel/btnClose");
    player.tap("btnRank");
    CHECK(player.countRows("listLegions") > 3);
    player.tap("tab4");
    player.row(g_GameData.BaseInfo.RoleName, "listPlayers");
}

WALK(legionwar_boss, Veteran) {
    constexpr int kBossCamp = 1305, kBossHasCome = 660, kRested = 60;
    WarClock clock(ELegionWarState::Fighting);
    clock.pass(kBossHasCome);
    enterBattlefield(player, game.role(), kBossCamp);
    player.tap("btnFight");
    player.waitForWindow("qyCombatWnd");
    player.tapEach({"btnPause", "btnExit"});
    player.waitForWindow("qyLegionWarBattleFieldWnd");
    clock.pass(kRested);
    player.tap("btnFight");
    winComingBattle(player, "qyLegionWarBossBalanceWnd");
    player.tap("btnReturn");
    player.waitForWindow("qyLegionWarBattleFieldWnd");
    CHECK(!war().LegionWarDetail["BuffList"].empty());
}

WALK(legionwar_result, Veteran) {
    WarClock clock(ELegionWarState::Fighting);
    g_WsMsgHandler->WS_LegionWar_GetDetail_Req();
    player.waitFor("the war", [] { return war().LegionWarDetail.isRecord(); });
    kLegionWar.of(game.role()).Self.DKP = 300;
    clock.goTo(ELegionWarState::Normal);
    player.waitFor("its end", [] { return war().getState() == ELegionWarState::Normal; });
    tapEvent(player, "btnLegionWar");
    player.waitForWindow("qyLegionWarResultWnd");
    player.tapEach({"tab2", "btnAchieve"});
    player.tapRow("累计获得250战功", "btnClaim");
    player.waitFor("the award", [] { return war().AchieveList[0]["State"].integer() == 2; });
    player.rest(1);
    picture("claimed");
    player.tapEach({"panel/btnClose", "btnAward", "tab2", "tab3", "tab4", "tab5"});
    CHECK_EQ(player.countRows("listPlaces"), 6);
}
