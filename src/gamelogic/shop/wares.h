#pragma once
#include "protocol/records/ItemEntry.h"

/// The bag's things that are good for nothing but selling, as many as go into one sale.
std::vector<ItemEntry> wares();
/// Leads to more gold: that of the wares first, then that for diamonds.
void offerGold();
