#pragma once

#include "gamebase/window/Parts.h"
#include "tables/hero/HeroEnums.h"

// The cells of the hero list (hero/hero_list.xml).

/// The picture on a card that tells where its hero stands; "" for none.
std::string standingBadge(int templateId, EHeroTabType tab);
/// The same for a hero in the line-up or an entourage, and "" for any other.
std::string dutyBadge(int heroId);

/// An owned hero: its "card", with "spriteNew" and a red dot.
void refreshHeroCard(Parts& cell, int templateId, EHeroTabType tab);
/// A hero that isn't owned, and how near its fragments are to making it. A tap composes it, or tells where
/// more are found.
void refreshHeroFragCard(Parts& cell, int templateId);
