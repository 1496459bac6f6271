/*
 * The cast is searched first, so an id found there isn't looked up among the roles.
 */
#include "localserver/Players.h"

#include "localserver/Cast.h"

const GameData* findGame(Players& players, const ToldId& playerId) {
    if (const GameData* other = findInCast(playerId)) return other;
    const Role* role = players.find(playerId);
    return role ? &role->game : nullptr;
}
