#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/CrossServerDetail.h"

// Players as the contest's answers tell of them. What is untold leaves its controls as they were.

Contestant ownContestant();

/// Shows one in a card: what `showPlayer` knows, and the office as "spOffice" and "lbOffice".
void showContestant(Node& card, const Contestant& contestant);
/// The same for the office alone. One that the table lacks has a badge without a name.
void showContestOffice(Node& card, const ContestAchievements& achieved);

/// For cards with the small <office> badge, which `showPlayer` fills.
Value baseInfoWithOffice(const Contestant& contestant);

/// Once a day.
bool mayWorshipContest();

/// The fights that were won, of a hundred; "-" before the first one.
std::string winRate(const ContestAchievements& achieved, double (*round)(double percent));
