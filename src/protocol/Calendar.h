#pragma once
#include <chrono>

#include "base/util/Durations.h"

/// A month of the server's calendar.
struct Month {
    /// Months since the year 0.
    int number = 0;
    /// Its first second, and the one after its last.
    std::int64_t begin = 0;
    std::int64_t end = 0;
};

/// The server's calendar: pure functions of moments, in seconds since 1970, which both sides ask. Days are
/// counted from 1970 and begin at the midnight of the server's zone, weeks on Mondays.
struct Calendar {
    /// Seconds ahead of UTC.
    std::int64_t zone = 0;

    constexpr std::int64_t dayOf(std::int64_t moment) const { return (moment + zone) / kDay; }
    constexpr std::int64_t startOfDay(std::int64_t day) const { return day * kDay - zone; }
    /// Seconds since midnight.
    constexpr std::int64_t timeOfDay(std::int64_t moment) const { return (moment + zone) % kDay; }

    constexpr std::int64_t weekOf(std::int64_t moment) const {
        return (dayOf(moment) + kDaysBeforeThursday) / 7;
    }
    constexpr std::int64_t startOfWeek(std::int64_t week) const {
        return startOfDay(week * 7 - kDaysBeforeThursday);
    }
    /// From 1, a Monday, to 7.
    constexpr int weekdayOf(std::int64_t moment) const {
        return static_cast<int>((dayOf(moment) + kDaysBeforeThursday) % 7) + 1;
    }

    constexpr Month monthOf(std::int64_t moment) const {
        const std::chrono::year_month_day day{std::chrono::sys_days{std::chrono::days{dayOf(moment)}}};
        return month(static_cast<int>(day.year()) * 12 +
                     static_cast<int>(static_cast<unsigned>(day.month())));
    }
    constexpr Month month(int number) const {
        return {number, startOfMonth(number), startOfMonth(number + 1)};
    }

private:
    constexpr std::int64_t startOfMonth(int number) const {
        using namespace std::chrono;
        const year_month_day first = year{0} / January / 1 + months{number - 1};
        return startOfDay(sys_days{first}.time_since_epoch().count());
    }

    /// 1970 began on one.
    static constexpr int kDaysBeforeThursday = 3;
};

// The hours of the server's day at which something begins anew.
/// Limits on offers, fights and salaries.
constexpr std::int64_t kRefreshTime = 5 * kHour;
/// The arena pays for the ranks of that moment.
constexpr std::int64_t kArenaPaysTime = 21 * kHour;

/// The king road is open between these, from the beginning of a month; its weeks begin at the same hour.
constexpr std::int64_t kKingRoadOpens = 5 * kHour, kKingRoadCloses = 24 * kDay + 22 * kHour;
