#pragma once
#include "protocol/hero/Strength.h"
#include "protocol/records/GameData.h"

/// What those who serve a hero give it, each by its fight value.
std::vector<AttributeValue> partnersShares(const HeroEntry& hero, const GameData& game);
/// All that a hero has by itself: its training, those who serve it, its equipment and its fates. What the
/// player has for all heroes comes on top.
AttributeGains ownGains(const HeroEntry& hero, const GameData& game);
