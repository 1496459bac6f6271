#pragma once
#include "localserver/Role.h"

/// Those whose chapters the player has passed.
void openGods(Role& role);
/// Takes a battle treasure into the line-up. The levels of the nine skills stay, whose skills they now are.
void placeGod(GodInfo& gods, int godId);
/// Opens the skills of the stars reached, and counts the power anew.
void recountGods(GodInfo& gods);
