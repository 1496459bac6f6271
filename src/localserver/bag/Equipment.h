#pragma once
#include "localserver/Role.h"

struct EquipSlot;
struct qyItemRecord;

/// A piece with an id of its own, neither in the bag nor worn yet.
EquipEntry newEquip(Role& role, const qyItemRecord& item, EItemQuality quality);
/// Brings attributes and fight value in line with how far the piece has been raised.
void recount(EquipEntry& equip);
/// Puts a piece of that level on the hero: of all that fit, from the weakest at 0 to the best at 1.
void dress(Role& role, HeroEntry& hero, EEquipType slot, double choice, int level);
/// A piece of the player, worn or in the bag, to change in place; null for one that isn't there.
EquipEntry* pieceAt(Role& role, const EquipSlot& slot);
