#pragma once
#include "base/data/Value.h"

extern Value kForceBaseTable;

/// The diamonds for more fights on a level that was reset so often today; after the last price it stays.
inline int getLevelResetPrice(int resets) {
    const Value& prices = kForceBaseTable["resetDiamond"];
    return prices[std::min(resets, static_cast<int>(prices.size()) - 1)].integer();
}
