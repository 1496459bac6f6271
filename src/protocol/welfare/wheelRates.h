#pragma once
#include "protocol/records/WishTurntable.h"

/// Of so many spins of the artifact wheel. New awards for all of its slots cost as much as one.
inline Award artifactWheelPrice(int spins = 1) { return {ECommonAwardType::ArtifactWheelCoin, 0, spins}; }

// The chance of each slot of a wheel, in percent. What was won can't come again in this round: the others
// share what is left.

std::vector<double> wheelRates(const ArtifactWheel& wheel);
/// All come alike.
std::vector<double> wheelRates(const WishTurntable& wheel);
