#pragma once
#include "gamelogic/net/Acks.h"

// Steps for answers whose awards may hold experience for the player, and whose `BaseInfo` tells what has come
// of it:
//
//     {showExperience, takeBaseInfo, change, celebrateLevel}

/// After a new level it has begun anew.
void showExperience(const Answer& answer);
void celebrateLevel(const Answer& answer);
