#pragma once
#include "protocol/records/EquipEntry.h"
#include "tables/common/Award.h"

// What the furnace gives back.

/// For a stack of a hero's or a piece's fragments.
Award yieldOfFragments(const Award& stack);
/// With its gems and a share of the gold in its levels.
std::vector<Award> yieldOfPiece(const EquipEntry& piece);
