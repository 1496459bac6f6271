#pragma once
#include "gamebase/window/Parts.h"

/// Shows the hero of a campaign, with the player's fragments of it, on the template "featured" of
/// hero/featured.xml. 0 for one that isn't known yet.
void showFeaturedHero(Parts place, int heroId);
