#pragma once

// What is said in a battle, which stands still meanwhile. Only who speaks brings up the window. Said or not,
// the battle goes on afterwards: its display comes back, and at its end the result goes out.

/// Introduces the level's boss first, if it has one.
void startCombatTalk(int enemyWave);
/// False when nobody has anything to say before that round.
bool roundCombatTalk(int enemyWave, int round);
void finishCombatTalk();
