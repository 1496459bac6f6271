#pragma once
#include "gamecore/GameData.h"

/// What the day's chores have earned so far. A full day brings awards in several places.
inline constexpr int kFullActiveness = 100;
inline double activeness() { return g_GameData["DailyTask"]["ActiveCount"].number(); }
inline bool isFullyActive() { return activeness() >= kFullActiveness; }
