#pragma once
#include "localserver/Role.h"

/// The points that the day's chores have brought.
int activenessToday(const Role& role);
