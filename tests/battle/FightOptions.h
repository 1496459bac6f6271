/*
 * Builds options for test fights: plain arena rules, or a mix that a seed decides, so the same
 * seed gives the same fight rules again.
 */
#pragma once
#include "battle/BattleOptions.h"
#include "battle/ECombatType.h"

inline BattleOptions pvp() {
    BattleOptions options;
    options.combatType = COMBAT_TYPE_ARENA;
    return options;
}

inline BattleOptions randomOptions(std::int64_t seed) {
    BattleOptions options;
    options.combatType = seed % 2 ? COMBAT_TYPE_ARENA : COMBAT_TYPE_LEVEL;
    constexpr std::array kBossFights{COMBAT_TYPE_LEGIONBOSS, COMBAT_TYPE_WORLDBOSS, COMBAT_TYPE_FRIENDBOSS};
    /* Seed 22 gives 22 / 20 % 3 = 1, the world boss. */
    if (seed % 20 == 2) options.combatType = kBossFights[static_cast<std::size_t>(seed / 20 % 3)];
    options.autoCombat = seed % 3 != 0;
    options.withCombos = seed % 4 != 0;
    return options;
}
