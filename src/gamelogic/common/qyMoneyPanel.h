#pragma once
#include "gamebase/window/WindowHost.h"

/// The currencies at the upper right of a window, which asks for them in its layout: money="Gold Diamond".
/// They follow the player's wealth. A window that has no close button of its own gets one here.
std::shared_ptr<MoneyBar> createMoneyPanel(qyBaseWnd& owner);
