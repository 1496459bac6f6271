#pragma once
#include "gamebase/window/Parts.h"

struct qyHeroRecord;

/// Shows a hero as it comes, owned or not, on the template "poster" of hero/poster.xml: its card picture,
/// name, rarity, type and country.
void showHeroPoster(Parts& poster, const qyHeroRecord& hero);
/// The way in of a poster, or of what holds it.
void popIn(Node& card, std::function<void()> then = {});
