#pragma once
#include "base/util/Durations.h"
#include "localserver/ServerTime.h"

// When the server's days and weeks begin. Weeks do on Mondays.

/// 1970 began on a Thursday.
constexpr int kDaysBeforeThursday = 3;

/// The midnight with which a day begins, of those that `serverDay` counts.
constexpr std::int64_t startOfDay(std::int64_t day) { return day * kSecondsADay - kServerTimeZone * kHour; }
inline std::int64_t startOfToday() { return startOfDay(serverDay()); }

/// The midnight with which the third day since a moment begins, say. The first day is the moment's own,
/// however late it was.
constexpr std::int64_t startOfDaySince(std::int64_t moment, std::int64_t day) {
    return startOfDay((moment + kServerTimeZone * kHour) / kSecondsADay + day - 1);
}

/// Weeks since 1970.
inline std::int64_t serverWeek() { return (serverDay() + kDaysBeforeThursday) / 7; }
/// The moment at which a week begins.
constexpr std::int64_t startOfWeek(std::int64_t week) { return startOfDay(week * 7 - kDaysBeforeThursday); }
