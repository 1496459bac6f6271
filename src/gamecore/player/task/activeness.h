#pragma once
#include "gamecore/player/told.h"
#include "protocol/records/Tasks.h"

/// What the day's chores have earned so far. A full day brings awards in several places.
inline constexpr int kFullActiveness = 100;
inline int activeness() { return told(&DailyTask::ActiveCount); }
inline bool isFullyActive() { return activeness() >= kFullActiveness; }
