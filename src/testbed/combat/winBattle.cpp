/*
 * Wins a battle by setting the living enemies' health to 1 at each check until the victory window
 * shows. winBattle taps btnStart first, while winComingBattle expects the battle to begin by
 * itself.
 */
#include "testbed/combat/winBattle.h"

#include "battle/Battle.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "testbed/Traveller.h"

void winBattle(Traveller& player, std::string_view victory) {
    player.tap("btnStart");
    winComingBattle(player, victory);
}

void winComingBattle(Traveller& player, std::string_view victory) {
    constexpr double kLongestBattle = 300;
    player.waitForWindow("qyCombatWnd");
    const auto weakenUntilWon = [&] {
        for (qyHero* enemy : g_CombatSystem->battle()->getLivedHeros(ForceType::Right)) enemy->curHp = 1;
        return player.seesWindow(victory);
    };
    player.waitFor("the victory", weakenUntilWon, kLongestBattle);
}
