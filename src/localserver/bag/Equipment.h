#pragma once
#include "localserver/Role.h"

struct EquipSlot;
struct qyItemRecord;

/// A piece with an id of its own, neither in the bag nor worn yet.
EquipEntry newEquip(Role& role, const qyItemRecord& item, EItemQuality quality);
/// Brings attributes and fight value in line with how far the piece has been raised.
void recount(EquipEntry& equip);
/// A piece of the player, worn or in the bag, to change in place; null for one that isn't there.
EquipEntry* pieceAt(Role& role, const EquipSlot& slot);
