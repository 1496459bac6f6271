#pragma once

#include "gamebase/Ui.h"
#include "protocol/records/HeroEntry.h"

/// Fills the template "portrait" of hero/hero_parts: the model on its pedestal, rarity, name and stars.
void showPortrait(Node& portrait, const HeroEntry::Base& hero);
