#pragma once
#include "localserver/ServerTime.h"

// The server's weeks, which begin on Mondays.

/// 1970 began on a Thursday.
constexpr int kDaysBeforeThursday = 3;

/// Weeks since 1970.
inline std::int64_t serverWeek() { return (serverDay() + kDaysBeforeThursday) / 7; }
/// The moment at which a week begins.
inline std::int64_t startOfWeek(std::int64_t week) {
    return (week * 7 - kDaysBeforeThursday) * kSecondsADay - kServerTimeZone * 3600;
}
