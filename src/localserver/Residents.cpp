/*
 * Looks in the cast before the players; one of the cast comes back with a null `role`.
 */
#include "localserver/Residents.h"

#include "localserver/Cast.h"

Resident findResident(Players& players, const ToldId& playerId) {
    if (const GameData* other = findInCast(playerId)) return {other};
    const Role* person = players.find(playerId);
    return person ? Resident{&person->game, person} : Resident();
}
