#pragma once
#include "programs/balance/Journey.h"

/// Prints what the first day's campaign is held against. Whether all of it holds.
bool isCampaignAsItShouldBe(const Journey& journey);
