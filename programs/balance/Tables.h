#pragma once
#include "programs/balance/Journey.h"

// What a journey was like, in rows.

/// "e" for elite levels, "n" for nightmares.
std::string_view markOf(ELevelType difficulty);

/// The first try at each level, or at each chapter's.
void tellLevels(const Journey& journey, bool each);
void tellDays(const Journey& journey);
/// The other ways to play. `tunes` adds how many times as strong the opponents may be, on the first day and
/// ten levels later, for three victories in four fights.
void tellModes(const Journey& journey, bool tunes);
