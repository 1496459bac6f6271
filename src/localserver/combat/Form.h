#pragma once
#include "localserver/Role.h"

// Who wins meets stronger opponents, and who loses weaker ones, until three fights of four are won. So others
// are a match for every player, also for one whose heroes do more or less than their fight value says.

/// What multiplies the strength of the next opponents there.
double formIn(const Role& role, std::string_view wayToPlay);
/// To be called with the result of each fight.
void noteForm(Role& role, std::string_view wayToPlay, bool isWon);
