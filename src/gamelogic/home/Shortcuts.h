#pragma once
#include "gamelogic/home/HomeEntry.h"

// The rows of the two shortcut bars, from the right. A new activity gets its button by a row here.

/// What always stands, and what comes and goes with the player's level and with sales.
std::vector<HomeEntry> standingShortcuts();
/// Events that run for a while.
std::vector<HomeEntry> eventShortcuts();
