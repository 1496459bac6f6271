#pragma once
#include <algorithm>
#include <cmath>

/// What a big boss has left of its life, in percent. Battles tell what they took to three decimals, so no
/// smaller remainder may keep it alive.
inline double lifeLeft(double before, double taken) {
    return std::max(std::round((before - taken) * 1000) / 1000, 0.0);
}

/// The same after others have fought it. They leave enough for a last blow, which is for people.
inline double lifeLeftByOthers(double before, double taken, double least = 0.2) {
    return std::max(lifeLeft(before, taken), std::min(before, least));
}
