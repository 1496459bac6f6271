/*
 * Settles a battle for the chosen side by rewriting the health of the fighters. The public
 * functions differ in who wins and in whether btnStart must be tapped first; all lead to
 * decideComingBattle.
 */
#include "testbed/combat/decideBattle.h"

#include "battle/Battle.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "testbed/Traveller.h"

namespace {

/// More than any blow takes, so that neither the strength of the two sides nor chance has a say.
constexpr double kUnbeatable = 1e9;

void favour(const Battle& battle, ForceType winners) {
    // The maximum is raised along with the current health, so the two stay equal.
    for (qyHero* winner : battle.getLivedHeros(winners)) winner->curHp = winner->maxHp = kUnbeatable;
    const ForceType losers = winners == ForceType::Left ? ForceType::Right : ForceType::Left;
    for (qyHero* loser : battle.getLivedHeros(losers)) loser->curHp = 1;
}

void decideComingBattle(Traveller& player, ForceType winners, std::string_view result) {
    constexpr double kLongestBattle = 300;
    player.waitForWindow("qyCombatWnd");
    // Repeated until the result shows, which undoes wounds and covers fighters who join later. The
    // battle may be absent at a check, hence the test.
    const auto favourUntilDecided = [&] {
        if (const Battle* battle = g_CombatSystem->battle()) favour(*battle, winners);
        return player.seesWindow(result);
    };
    player.waitFor("the end of the battle", favourUntilDecided, kLongestBattle);
}

}  // namespace

void winBattle(Traveller& player, std::string_view victory) {
    player.tap("btnStart");
    winComingBattle(player, victory);
}

void winComingBattle(Traveller& player, std::string_view victory) {
    decideComingBattle(player, ForceType::Left, victory);
}

void loseComingBattle(Traveller& player, std::string_view defeat) {
    decideComingBattle(player, ForceType::Right, defeat);
}
