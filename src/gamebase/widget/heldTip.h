#pragma once
#include "gamebase/Ui.h"

/// Shows a tip while a finger lies on the control, and long enough to be read by those who only tap. The next
/// tip closes it. Not for windows that any tap closes: these would take the tap that was meant for something
/// else. May be called again for what the control shows now.
void showWhileHeld(Control& control, std::function<void()> show, std::function<void()> hide);
