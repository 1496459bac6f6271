#pragma once
#include "tables/common/Award.h"

/// Adds an award to others. Equal things add up, but for heroes.
void addAward(std::vector<Award>& awards, const Award& more);
/// What these hold beyond what was given before.
std::vector<Award> restOf(std::vector<Award> awards, const std::vector<Award>& given);
/// The same awards, that many times over.
std::vector<Award> timesOver(std::vector<Award> awards, int times);
