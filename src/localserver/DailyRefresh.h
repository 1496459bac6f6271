#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"

/// What the client counts down to: limits on offers, fights and salaries end at 5 in the morning, not at
/// midnight. Otherwise as `OnNewDay`, which comes first where both are due.
using OnDailyRefresh = Hook<struct DailyRefreshMoment, Role&>;

/// Another number after each refresh.
std::int64_t dayOfRefresh();
