/*
 * Gathers the options under which a battle's rules run.
 */
#include "gamelogic/combat/optionsFor.h"

#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/qyCombatData.h"
#include "gamelogic/guide/qyFirstCombat.h"

BattleOptions optionsFor(const qyCombatData& data) {
    BattleOptions options;
    options.combatType = data.kind.type;
    options.trialType = data.getTrialType();
    options.withCombos = true;
    options.isFirstCombat = g_FirstCombat.isActive();
    // Comes last, so that a kind can override the common values set above.
    if (data.kind.setOptions) data.kind.setOptions(options, data);
    return options;
}

// Caps the value at 100: 130 gives 100, while 40 stays 40.
double percentLeft(const Value& told) { return std::min(told.number(100), 100.0); }
