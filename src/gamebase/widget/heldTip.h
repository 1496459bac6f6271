#pragma once
#include "gamebase/Ui.h"

/// Shows a tip while a finger lies on the control. Who only taps it can read the tip, too: it stands for two
/// seconds at least.
void showWhileHeld(Control& control, std::function<void()> show, std::function<void()> hide);
