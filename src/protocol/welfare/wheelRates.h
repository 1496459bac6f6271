#pragma once
#include "protocol/records/WishTurntable.h"

// The chance of each slot of a wheel, in percent. What was won can't come again in this round: the others
// share what is left.

std::vector<double> wheelRates(const ArtifactWheel& wheel);
/// All come alike.
std::vector<double> wheelRates(const WishTurntable& wheel);
