#pragma once
#include "gamecore/GameData.h"

/// How much of a currency the player has, as the client knows it.
inline double wealth(ECommonAwardType currency) { return g_GameData.Wealth[currency]; }
