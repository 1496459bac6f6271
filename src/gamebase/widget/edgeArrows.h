#pragma once
#include "gamebase/Ui.h"

/// Arrows at the ends of a list, each of which pulses while there is more beyond it.
void showEdgeArrows(ScrollView& list, Node& before, Node& behind);
