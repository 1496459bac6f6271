#pragma once
#include "localserver/Players.h"

/// Somebody who lives on the servers: a person with a role, or one of the cast, who has none.
struct Resident {
    const GameData* game = nullptr;
    const Role* role = nullptr;

    ToldId id() const { return game->BaseInfo.PlayerId; }
};

/// Without a game for an id that nobody has.
Resident findResident(Players& players, const ToldId& playerId);
