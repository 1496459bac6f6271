#pragma once
#include "protocol/records/EquipEntry.h"

/// Brings attributes and fight value in line with how far the piece has been raised.
void recount(EquipEntry& equip);
