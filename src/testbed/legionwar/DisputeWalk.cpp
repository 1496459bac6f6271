/*
 * Fights one dispute from the search for an opponent to the return, and checks that it costs one
 * of five attacks and brings legion currency.
 */
#include "testbed/Walk.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/legion/visitLegion.h"

WALK(legionwar_dispute, Veteran) {
    visitLegion(player, "dispute");
    CHECK_EQ(player.read("lbAttacks"), "剩余进攻次数：5");
    // Read before the fight, as the award is checked only as a rise.
    const int before = game.role().game.Wealth[ECommonAwardType::Legion];
    player.tap("btnRank");
    player.waitForWindow("qyLegionDisputeRankWnd");
    CHECK(player.countRows() > 3);
    player.pressBack();

    player.tap("btnFight");
    player.waitForControl("btnCancel");
    picture("searching");
    player.waitForControl("dgCountdown");
    picture("found");
    winComingBattle(player);
    player.tap("btnReturn");
    player.waitForWindow("qyLegionDisputeWnd");
    CHECK_EQ(player.read("lbAttacks"), "剩余进攻次数：4");
    CHECK(game.role().game.Wealth[ECommonAwardType::Legion] > before);
}
