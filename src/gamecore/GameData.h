#pragma once
#include "protocol/records/GameData.h"

/// What the game server has told about the player. Windows read it; the player's handlers change it.
inline GameData g_GameData;
