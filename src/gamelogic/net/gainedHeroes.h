#pragma once
#include "gamelogic/net/Acks.h"
#include "tables/common/Award.h"

// `change` reveals every new hero by itself. These are for heroes that the player had, and who come as
// fragments.

/// What a draw brought, right after `change`, with the heroes marked that the player had; of two alike the
/// second.
std::vector<Award> markOwnedHeroes(std::vector<Award> awards);

/// `change` and that for a draw that presents itself what it has brought. Who is in a battle by now sees all
/// of it afterwards, and it has nothing to present.
std::vector<Award> changeForShow(const Answer& answer);

/// The hero among awards, 0 for none: what a window leaves behind before it claims them.
int heroAmong(const std::vector<Award>& awards);

/// In place of `change` where a hero may be among the awards (0 for none): one that the player has is
/// revealed, too, and turns into fragments.
void changeAndReveal(const Answer& answer, int hero);
/// The same for what those awards hold.
AckStep changeWith(std::function<std::vector<Award>(const Answer& answer)> awards);
