#pragma once
#include "protocol/records/ItemEntry.h"

/// The bag's things that are good for nothing but selling, as many as go into one sale.
std::vector<ItemEntry> wares();
/// Leads to more gold: that of the wares first, then that for diamonds.
void offerGold();
/// Whether the player has so much gold. A toast tells when not, and wares that bring some are offered for
/// sale.
bool hasGoldOrOffer(double price);
