#pragma once
#include "programs/balance/Journey.h"

/// Whether every step that costs changes a battle for the player as they stand: the next level of each tech,
/// formation, skill of the battle treasures and piece's refining, and the next gem of each kind. Names those
/// that are in vain.
bool doAllStepsCount(Journey& journey);
