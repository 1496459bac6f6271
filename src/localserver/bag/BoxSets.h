#pragma once
#include "localserver/Dice.h"
#include "tables/common/Award.h"

/// Draws so often from one of the sets of config/bag/itemBox.csv, by weight.
void drawFromSet(std::vector<Award>& gains, int setId, int draws, Dice& dice);
/// From a box of the design data: the set, and how often to draw.
std::vector<Award> drawFromBox(const std::vector<int>& box, Dice dice);
