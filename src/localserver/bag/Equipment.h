#pragma once
#include "localserver/Role.h"
#include "protocol/bag/EquipStrength.h"

struct EquipSlot;
struct qyItemRecord;

/// A piece with an id of its own, neither in the bag nor worn yet.
EquipEntry newEquip(Role& role, const qyItemRecord& item, EItemQuality quality);
/// Puts a piece of that level on the hero: of all that fit, from the weakest at 0 to the best at 1.
void dress(Role& role, HeroEntry& hero, EEquipType slot, double choice, int level);
/// A piece of the player, worn or in the bag, to change in place; null for one that isn't there.
EquipEntry* pieceAt(Role& role, const EquipSlot& slot);
