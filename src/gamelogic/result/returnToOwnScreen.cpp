/*
 * Takes the way back that the last battle's kind brings along, and tells whether there was one.
 */
#include "gamelogic/result/returnToOwnScreen.h"

#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/qyCombatSystem.h"

bool returnToOwnScreen() {
    const auto& battle = g_CombatSystem->combatData;
    if (!battle || !battle->kind.wayBack) return false;
    battle->kind.wayBack();
    return true;
}
