#pragma once
#include "tables/common/Award.h"

/// Adds an award to others. Equal things add up, but for heroes.
void addAward(std::vector<Award>& awards, const Award& more);
/// The same awards, that many times over.
std::vector<Award> timesOver(std::vector<Award> awards, int times);
