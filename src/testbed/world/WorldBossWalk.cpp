/*
 * Fights the world boss twice over: once for damage, with the inspiring, ranking and buying of
 * fights around it, and once to the death, with the award for it. openBoss brings both walks to
 * the boss's window. After a battle they wait for that window again before reading it.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/world/qyWorld.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"

namespace {

constexpr int kLairOfTheBoss = 47;

double diamonds() { return g_GameData.Wealth[ECommonAwardType::Diamond]; }

// The order matters: the world's state must have arrived before the map is used, and the map is
// centred on the lair so that the place can be tapped.
void openBoss(Traveller& player) {
    visitBuilding(player, EBuildingType::World);
    player.waitForWindow("qyWorld");
    player.waitFor("the state of the world", [] { return g_Self->kWorldHandler->worldInfo.has_value(); });
    g_MainScene->wnd<qyWorld>()->wordMap->centreOn(kLairOfTheBoss);
    player.tap(fmt::format("place.{}", kLairOfTheBoss));
    player.waitForWindow("qyWorldBossWnd");
}

// Stops at the open combat window, because setFastResulting is called on the combat system next.
void startBattle(Traveller& player) {
    player.tapEach({"btnFight", "btnStart"});
    player.waitForWindow("qyCombatWnd");
}

}  // namespace

WALK(world_boss, Veteran) {
    openBoss(player);
    CHECK_EQ(player.read("lbFights"), "剩余次数：5");
    player.tap("btnRankAward");
    player.waitForWindow("qyRuleWorldBossWnd");
    player.pressBack();
    const double before = diamonds();
    player.tap("btnInspire");
    player.waitForWindow("qyWorldBossInspireWnd");
    player.tapEach({"btnInspire", "btnYes"});
    CHECK_EQ(diamonds(), before - 50);
    player.tap("btnClose");

    startBattle(player);
    g_CombatSystem->setFastResulting(true);
    // A whole battle runs before this window opens, so the limit is raised to 300.
    player.waitForWindow("qyWorldBossBalanceWnd", 300);
    picture("damage");
    // The boss needn't fall here; some damage is enough.
    CHECK(g_Self->kWorldHandler->worldbossHit > 0);
    player.tap("btnStat");
    player.waitForWindow("qyBalanceWnd");
    player.pressBack();
    player.tap("btnReturn");
    player.waitForWindow("qyWorldBossWnd");
    CHECK_EQ(player.read("lbFights"), "剩余次数：4");

    player.tapEach({"btnClear", "btnYes"});
    CHECK(!player.find("btnClear"));
    player.tapEach({"btnBuy", "btnYes"});
    // One fight was used, from 5 to 4, and the bought one brings it back to 5.
    CHECK_EQ(player.read("lbFights"), "剩余次数：5");
    player.tap("btnRank");
    CHECK(player.countRows() > 10);
}

WALK(world_boss_slain, Veteran) {
    openBoss(player);
    player.tap("btnFight");
    // Called straight after btnFight, without startBattle, as in the tower and the trials.
    winBattle(player, "qyWorldBossBalanceWnd");
    player.tap("btnReturn");
    player.waitForWindow("qyWorldBossWnd");
    CHECK(player.find("spBeaten"));
    picture("slain");
    player.tap("btnAward");
    player.waitForWindow("qyWorldBossAwardWnd");
    player.tap("btnGet");
    CHECK(!player.seesWindow("qyWorldBossAwardWnd"));
    // The award can be taken once, so its button must be gone.
    CHECK(!player.find("btnAward"));
}
