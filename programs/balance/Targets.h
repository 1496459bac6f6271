#pragma once
#include "programs/balance/Journey.h"

/// Prints what the first day's campaign is held against, as the mean of some players. Whether all of it
/// holds.
bool isCampaignAsItShouldBe(const std::list<Journey>& firstDays);
/// Names the levels of chapters 2 and 3 that take a newcomer more than two tries who only follows the finger.
bool areFirstChaptersForNewcomers(const Journey& finger);
/// The same for the other ways to play, as far as the journey has led.
bool areModesAsTheyShouldBe(const Journey& journey);
