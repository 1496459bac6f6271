/*
 * Translates the type in a stored record into the combat type, by searching a small table from the
 * front. Both mine wars lead to the same combat type, so the way back isn't unique.
 */
#pragma once
#include "battle/ECombatType.h"
#include "tables/combat/CombatEnums.h"

/// The kind of battle that a stored record tells of.
constexpr ECombatType combatTypeOf(EBattleType record) {
    constexpr std::pair<EBattleType, ECombatType> kKinds[] = {
        {EBattleType::Arena, COMBAT_TYPE_ARENA},
        {EBattleType::CrossServerMatch, COMBAT_TYPE_CSMATCH},
        {EBattleType::CrossServerCombat, COMBAT_TYPE_CSCOMBAT},
        {EBattleType::CrossServerDanRace, COMBAT_TYPE_CSDANRACE},
        {EBattleType::CrossServerLadder, COMBAT_TYPE_CSLADDER},
        {EBattleType::MineWar, COMBAT_TYPE_MINEWAR},
        {EBattleType::MineWarCrossServer, COMBAT_TYPE_MINEWAR},
    };
    for (const auto& [stored, fought] : kKinds) {
        if (stored == record) return fought;
    }
    // Types that the table lacks end here, so callers must be ready for an unknown kind.
    return COMBAT_TYPE_UNKNOWN;
}
