#pragma once
#include "localserver/Players.h"

/// Somebody who lives on the servers: a person with a role, or one of the cast, who has none.
struct Resident {
    const GameData* game = nullptr;
    const Role* role = nullptr;

    /// What there is one rule for people and another for the cast for.
    auto by(const auto& ofPerson, const auto& ofCast) const { return role ? ofPerson(*role) : ofCast(*game); }
    std::int64_t id() const { return game->BaseInfo.PlayerId; }
};

/// All of the player's server: the player, the other people who have a name, connected or not, and the cast.
/// Every list of players begins with these, so that people find each other in it.
std::vector<Resident> residents(const Role& own);
/// Those of the other servers too.
std::vector<Resident> residentsEverywhere(const Role& own);
/// Without a game for an id that nobody has.
Resident findResident(Players& players, std::int64_t playerId);
