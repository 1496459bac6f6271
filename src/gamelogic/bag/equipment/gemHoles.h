#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/EquipEntry.h"

/// What the hole confirm window asks about.
enum class EHoleOperation { Open, Reroll };

std::string holeFrame(EGemShape shape);
/// Fills the template "hole" of equip_parts.xml with an opened hole: the frame of its shape, and its gem or a
/// plus.
void showHole(Parts& cell, const EquipEntry::Hole& hole);

int heldHoleMaterial();
/// What new shapes would end, for who agrees to it for good (gamecore/player/role/qySetHandler.h).
Value lostByReroll(const EquipEntry& equip);
// Both ask the server, or tell that the hole material is too little and answer false.
bool openHole(const EquipEntry& equip, int heroTemplateId, int cost);
bool rerollHoles(const EquipEntry& equip, int heroTemplateId);
