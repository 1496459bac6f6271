#pragma once
#include <algorithm>
#include <cmath>

/// What a big boss has left of its life, in percent. Battles tell what they took to three decimals, so no
/// smaller remainder may keep it alive.
inline double lifeLeft(double before, double taken) {
    return std::max(std::round((before - taken) * 1000) / 1000, 0.0);
}
