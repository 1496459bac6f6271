#pragma once
#include "localserver/ServerTime.h"
#include "protocol/Calendar.h"

// The calendar as of now, by the server's clock.

constexpr Calendar kCalendar{kServerTimeZone * kHour};

constexpr std::int64_t startOfDay(std::int64_t day) { return kCalendar.startOfDay(day); }
inline std::int64_t startOfToday() { return startOfDay(serverDay()); }
/// The midnight with which the third day since a moment begins, say. The first day is the moment's own,
/// however late it was.
constexpr std::int64_t startOfDaySince(std::int64_t moment, std::int64_t day) {
    return startOfDay(kCalendar.dayOf(moment) + day - 1);
}

/// Weeks since 1970.
inline std::int64_t serverWeek() { return kCalendar.weekOf(serverTime()); }
constexpr std::int64_t startOfWeek(std::int64_t week) { return kCalendar.startOfWeek(week); }

constexpr Month monthAt(std::int64_t time) { return kCalendar.monthOf(time); }
