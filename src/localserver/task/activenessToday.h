#pragma once
#include "localserver/Role.h"

/// The points that the day's chores have brought.
/// What brings the last chest.
constexpr int kFullActiveness = 100;
int activenessToday(const Role& role);
