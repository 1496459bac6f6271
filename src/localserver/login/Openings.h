#pragma once
#include "localserver/Role.h"

// Offers and events of which a player first hears at a certain level: config/localserver/openings.json has
// the levels, in the shape of the answers that tell of them. What they count goes on before.

/// Takes out of an answer what opens later.
void leaveOutWhatIsToCome(const Role& role, Value& answer);
/// What the player may know of that member of the game.
Value openPartOf(const Role& role, std::string_view member);
