#pragma once
#include "tables/common/Award.h"

/// Adds an award to others. Equal things add up, but for heroes.
void addAward(std::vector<Award>& awards, const Award& more);
