#pragma once
#include "gamebase/Ui.h"

/// So many seconds a tip stands for those who only tap.
constexpr double kTipSeconds = 2;

/// Shows a tip while a finger lies on the control, and long enough to be read by those who only tap. The next
/// tip closes it. May be called again for what the control shows now.
void showWhileHeld(Control& control, std::function<void()> show, std::function<void()> hide);
