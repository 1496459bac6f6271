#pragma once
#include "gamebase/window/Parts.h"

/// Shows the season's hero, with the player's fragments of it, on the template "featured" of
/// kingroad/king_road.xml.
void showFeaturedHero(Parts place);
