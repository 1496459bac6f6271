#pragma once

#include "gamebase/window/Parts.h"
#include "tables/hero/HeroAttributes.h"

/// With one decimal, and without it where it is 0.
std::string growthText(double growth);
/// Fills the template "growth" of hero/hero_parts: what the main attributes gain a level, and what they
/// will after a step, where there is one.
void showGrowth(Parts& parts, const HeroGrowth& now, const std::optional<HeroGrowth>& next);
