#pragma once
#include "programs/balance/Journey.h"

/// Prints what the first day's campaign is held against. Whether all of it holds.
bool isCampaignAsItShouldBe(const Journey& journey);
/// The same for the other ways to play, as far as the journey has led.
bool areModesAsTheyShouldBe(const Journey& journey);
