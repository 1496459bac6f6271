#pragma once
#include "base/data/Value.h"

/// What cards, subscriptions and packs give beyond their rows in the table of paid goods: awards, the
/// subscription's shop, and the goods that belong to each.
extern Value kVipBase;
