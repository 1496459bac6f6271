#pragma once
#include "base/data/Value.h"

/// The server's time in seconds since 1970: what every countdown, expiry and daily mark is held against.
double serverNow();
/// Until a moment that the server told; below 0 once it has passed.
double secondsUntil(double moment);
inline double secondsUntil(std::int64_t moment) { return secondsUntil(static_cast<double>(moment)); }
inline double secondsUntil(const Value& moment) { return secondsUntil(moment.number()); }
/// Seconds since midnight in the server's zone.
double serverTimeOfDay();
/// Tells the server's days, weeks and months.
struct Calendar serverCalendar();
