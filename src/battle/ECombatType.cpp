/*
 * Sorts combat types into those between players and those against a boss. No type is in both
 * lists. The first answer reaches the rules through `BattleOptions::isPvP`, which for instance
 * decides whether fallen units of the left side can leave energy balls.
 */
#include "battle/ECombatType.h"

bool isPvPCombatType(ECombatType type) {
    switch (type) {
        case COMBAT_TYPE_ARENA:
        case COMBAT_TYPE_ARENARECORD:
        case COMBAT_TYPE_FRIEND:
        case COMBAT_TYPE_LEGIONBATTLE:
        case COMBAT_TYPE_CHAT:
        case COMBAT_TYPE_OCCUPY_PLAYER:
        case COMBAT_TYPE_OCCUPY_CITY:
        case COMBAT_TYPE_MINEWAR:
        case COMBAT_TYPE_RANDROB:
        case COMBAT_TYPE_CSMATCH:
        case COMBAT_TYPE_CSCOMBAT:
        case COMBAT_TYPE_CSDANRACE:
        case COMBAT_TYPE_CSLADDER:
        case COMBAT_TYPE_CSCOMMON:
        case COMBAT_TYPE_CSCOMMONWOR:
        case COMBAT_TYPE_LEGIONDISPUTE:
        case COMBAT_TYPE_ARENACOMMONWOR:
        case COMBAT_TYPE_FOFKING:
            return true;
        // A type that isn't listed counts as not PvP, and because of this default the compiler
        // won't point out a forgotten one.
        default:
            return false;
    }
}

bool isBossCombatType(ECombatType type) {
    return type == COMBAT_TYPE_FRIENDBOSS || type == COMBAT_TYPE_LEGIONBOSS ||
           type == COMBAT_TYPE_LEGIONWARBOSS || type == COMBAT_TYPE_WORLDBOSS ||
           type == COMBAT_TYPE_GMTIMEFORCE;
}
