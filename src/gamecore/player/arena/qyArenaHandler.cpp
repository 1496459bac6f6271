#include "gamecore/player/arena/qyArenaHandler.h"

#include "gamecore/GameData.h"

bool qyArenaHandler::hasArenaCanFight() const {
    const Value& today = g_GameData["SelfArenaInfo"]["ArenaCombatInfo"];
    return today["CombatCount"].integer() < today["MaxCombatCount"].integer();
}
