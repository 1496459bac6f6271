#pragma once
#include "gamebase/Ui.h"

/// Lets things pop up one after another, in their order. Touches wait until the last one stands.
void reveal(const std::vector<Node*>& things, double secondsBetween = 0.1);
