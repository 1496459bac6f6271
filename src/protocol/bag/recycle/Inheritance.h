#pragma once
#include "protocol/records/HeroEntry.h"

// Giver and taker exchange what they have grown, so that nothing is lost and nothing doubled. The screens
// show beforehand by these rules what becomes of both, and the server keeps to them.

/// Both must be of one aptitude.
void exchangeGrowth(HeroEntry& one, HeroEntry& other);

/// The gold and the refining experience that find no room in the other piece.
struct GrowthLeft {
    double gold = 0, refining = 0;
};
GrowthLeft exchangeGrowth(EquipEntry& one, EquipEntry& other, int playerLevel);

/// Whether an exchange would leave both as they are.
bool areGrownAlike(HeroEntry one, HeroEntry other);
bool areGrownAlike(const EquipEntry& one, const EquipEntry& other, int playerLevel);
