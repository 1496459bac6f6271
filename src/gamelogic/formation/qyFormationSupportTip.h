#pragma once
#include "gamebase/Ui.h"

/// Fills and shows the template "supportTip" of ui/layout/formation/parts.xml: what the line-up's three
/// supporters add, and the blessings of the player's legion that hold now. A legion's member sees it only
/// once those are known.
void showFormationSupportTip(Node& tip);
