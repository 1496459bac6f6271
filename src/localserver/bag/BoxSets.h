#pragma once
#include <random>

#include "tables/common/Award.h"

/// Adds an award to others. Equal things add up, but for heroes.
void addGain(std::vector<Award>& gains, const Award& award);
/// Draws so often from one of the sets of config/bag/itemBox.csv, by weight.
void drawFromSet(std::vector<Award>& gains, int setId, int draws, std::mt19937& dice);
