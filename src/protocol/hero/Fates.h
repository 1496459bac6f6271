#pragma once
#include "protocol/records/GameData.h"

struct qyFateRecord;

// Fates make a hero stronger beside certain others, or in a certain piece of equipment.

/// Whether the player owns all those others, or the hero wears one of the pieces.
bool isFateMet(const qyFateRecord& fate, const GameData& game);
/// 0 for none.
int chosenFate(const HeroEntry& hero, EFateType kind);
/// The equipment fates that a hero has chosen, then its bonds with other heroes.
std::vector<const qyFateRecord*> fatesOf(const HeroEntry& hero);
