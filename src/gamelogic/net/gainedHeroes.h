#pragma once
#include "gamelogic/net/Acks.h"
#include "tables/common/Award.h"

// The reveal of a hero tells whether the player had it, which only the time before the change knows.

/// What a draw brought, with the heroes marked that the player owns.
std::vector<Award> readDrawnAwards(const Value& awards);

/// The hero among awards, 0 for none: what a window leaves behind before it claims them.
int heroAmong(const std::vector<Award>& awards);

/// In place of `change` where an award may hold a hero: the window that claims it leaves the hero's id
/// behind. The hero is revealed first, and the player gets everything when the reveal closes.
void changeAfterReveal(const Answer& answer, int& claimedHero);
