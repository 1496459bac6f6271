#pragma once
#include "gamebase/Ui.h"

/// Fills and shows the template "supportTip" of ui/layout/formation/embattle.xml: what the line-up's three
/// supporters add, and the blessings of the player's legion that hold now.
void showFormationSupportTip(Node& tip);
