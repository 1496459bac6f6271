#pragma once
#include "gamebase/window/Parts.h"

// Players as the contest's answers tell of them: with PlayerBaseInfo and PlayerAchieveInfo, either of which
// may be missing and then leaves its controls as they were.

/// The player as such an entry.
Value ownContestant();

/// Shows one in a card: what `showPlayer` knows, and the office as "spOffice" and "lbOffice".
void showContestant(Node& card, const Value& contestant);
/// The same for the office alone. One that the table lacks has a badge without a name.
void showContestOffice(Node& card, const Value& achieved);

/// For cards with the small <office> badge, which `showPlayer` fills.
Value baseInfoWithOffice(const Value& contestant);

/// Once a day.
bool mayWorshipContest();

/// The fights that were won, of a hundred; "-" before the first one.
std::string winRate(const Value& achieved, double (*round)(double percent));
