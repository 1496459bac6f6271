#pragma once
#include "localserver/Role.h"

// Offers and events of which a player first hears at a certain level: config/localserver/openings.json has
// the levels, in the shape of the answers that tell of them. What they count goes on before.

/// Takes out of an answer what opens later.
void leaveOutWhatIsToCome(const Role& role, Value& answer);
/// The level from which players are told of "ActivityGm.Fund", say. 0 for what isn't in the file.
int levelOfOffer(std::string_view path);
/// What the player may know of that member of the game.
Value openPartOf(const Role& role, std::string_view member);
