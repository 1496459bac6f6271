#pragma once
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/net/Acks.h"

// The steps of the answers that begin and settle battles. A feature that keeps more of them, a rank or a
// conquered place, puts a step of its own between.

using AckSteps = std::vector<AckStep>;

/// Takes all the steps, or none.
AckStep onlyIf(bool (*holds)(const Answer&), AckSteps steps);

/// Nothing of an answer counts while a battle is on the screen, or when its record isn't the server's.
AckStep verified(AckSteps steps);
/// Begins the battle, on the field that was chosen when the player asked for it.
AckStep begins(const CombatKind& kind);
void beginBattle(const CombatKind& kind, const Answer& answer);

/// An answer without the server's grade is none: the report goes out again.
AckStep graded(AckSteps steps);
/// For bosses, against which the damage counts and nobody loses.
AckStep ungraded(AckSteps steps);

/// Keeps grade and awards for the result window.
void settle(const Answer& answer);
void settleAsWon(const Answer& answer);
/// What a fight against others brings is left to the result window: told before, it would give that away.
void changeAndSettle(const Answer& answer);
/// What each unit did.
void keepStatistics(const Answer& answer);
/// The treasure, with the energy that it has left.
void takeGod(const Answer& answer);
/// Says in the result window that the player has risen.
void tellRank(int before, int now);
