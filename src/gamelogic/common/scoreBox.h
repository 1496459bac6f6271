#pragma once
#include "gamebase/window/Parts.h"

/// Shows a box that waits until something has been done so often: its button "btnBox", the count "dgNeeded",
/// the glow "spGlow" while it can be opened, and its mark on the bar, "spPoint", where there is one.
void showScoreBox(Parts box, int needed, bool isReached, bool isOpened);
