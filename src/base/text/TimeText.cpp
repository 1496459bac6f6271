/*
 * Turns seconds into clocks and worded durations, time stamps into dates and weekdays, and written
 * dates back into stamps. Durations pass through Duration, which cuts them into units once, and
 * each function picks the units it shows. Dates pass through calendar one way and GetTimeByDate
 * the other. Both read zoneOfDates, the one state kept here, so a change of zone between the two
 * directions shifts the result.
 */
#include "base/text/TimeText.h"

#include <ctime>

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/util/Durations.h"

namespace {

/// A duration in whole seconds, and in the parts that its texts name.
struct Duration {
    // Anything not above 0 becomes 0, and the cap keeps the cast within 64 bits. The fraction is
    // cut off, so 59.9 is 59.
    explicit Duration(double duration)
        : all(duration > 0 ? static_cast<std::int64_t>(std::min(duration, 1e15)) : 0) {}

    // Must stay first, since the fields below are computed from it in order of declaration. 100000
    // seconds give 1 day, 27 hours in all, 3 hours of the day, 46 minutes and 40 seconds.
    std::int64_t all;
    std::int64_t days = all / kDay;
    std::int64_t allHours = all / kHour;
    std::int64_t hours = allHours % 24;
    std::int64_t minutes = all % kHour / kMinute;
    std::int64_t seconds = all % kMinute;
};

// Duration cuts off fractions, so half a second more makes that the nearest second: 59.5 becomes
// 60 and shows as a full minute.
Duration rounded(double seconds) { return Duration(seconds + 0.5); }

/// Less than a minute: the part of a second that has begun counts.
std::string secondsLeft(double seconds) { return formatText(10921, std::ceil(std::max(seconds, 0.0))); }

// Seconds ahead of UTC; empty means the device's own zone.
std::optional<std::int64_t> zoneOfDates;

// With a zone set, its offset is added first and the sum is read as UTC, which keeps the device's
// zone out: stamp 0 with 28800 gives 08:00 on 1970-01-01.
std::tm calendar(double stamp) {
    const std::time_t time = Value(stamp).whole() + zoneOfDates.value_or(0);
    std::tm date{};
    (zoneOfDates ? gmtime_r : localtime_r)(&time, &date);
    // The library counts years from 1900 and months from 0. After this shift the fields can be
    // printed as they are, but no longer passed to mktime.
    date.tm_year += 1900;
    date.tm_mon += 1;
    return date;
}

/// The fields of a date or a time, as they stand.
std::array<std::string_view, 3> fields(std::string_view text, char separator) {
    std::array<std::string_view, 3> found;
    for (auto& field : found) {
        // Without another separator the field takes the rest and later ones stay empty: "10:30"
        // gives "10", "30" and "". Whatever follows a third separator is dropped. The views point
        // into the caller's text, which must outlive them.
        const std::size_t end = text.find(separator);
        field = text.substr(0, end);
        text = end == std::string_view::npos ? std::string_view() : text.substr(end + 1);
    }
    return found;
}

std::string_view dateOf(std::string_view dateTime) { return dateTime.substr(0, dateTime.find(' ')); }

std::string_view timeOf(std::string_view dateTime) {
    const std::size_t blank = dateTime.find(' ');
    // Needs its own case, because npos + 1 wraps to 0 and would hand back the date as if it were
    // the time.
    return blank == std::string_view::npos ? std::string_view() : dateTime.substr(blank + 1);
}

}  // namespace

// Whole days are dropped: 90000 seconds, 25 hours, show as "01:00:00".
std::string qyUtil::SprintfHHMMSS(double seconds) {
    const Duration time = rounded(seconds);
    return fmt::format("{:02}:{:02}:{:02}", time.hours, time.minutes, time.seconds);
}

std::string qyUtil::SprintfHHMMSSNo24(double seconds) {
    const Duration time = rounded(seconds);
    return fmt::format("{:02}:{:02}:{:02}", time.allHours, time.minutes, time.seconds);
}

// Rounds to the second, not to the minute, so 3599 seconds are still "00:59".
std::string qyUtil::SprintfHHMM(double seconds) {
    const Duration time = rounded(seconds);
    return fmt::format("{:02}:{:02}", time.hours, time.minutes);
}

std::string qyUtil::SprintfMMSS(double seconds) {
    const Duration time = rounded(seconds);
    return fmt::format("{:02}:{:02}", time.minutes, time.seconds);
}

// Tests the rounded value, as 3599.5 seconds round to a full hour, which SprintfMMSS would show as
// "00:00".
std::string qyUtil::SprintfMMSSHave60(double seconds) {
    return rounded(seconds).all >= kHour ? "60:00" : SprintfMMSS(seconds);
}

std::string qyUtil::getPassTime(double seconds) {
    const Duration time(std::min<double>(seconds, 3 * kDay));
    if (time.days >= 2) return formatText(10924, time.days);
    // A day without full hours falls through to the short form, which names the day alone. So the
    // next test meets hours only when there is no day.
    if (time.days && time.hours) return formatText(10925, time.days, time.hours);
    if (time.hours && time.minutes) return formatText(10926, time.hours, time.minutes);
    return getPassTimeShort(seconds);
}

std::string qyUtil::getPassTimeShort(double seconds) {
    const Duration time(std::min<double>(seconds, 3 * kDay));
    if (time.days) return formatText(10924, time.days);
    if (time.hours) return formatText(10929, time.hours);
    if (time.minutes) return formatText(10927, time.minutes);
    return getStringTable(10928);
}

// A second unit of zero is left out and no smaller one takes its place: a day and 30 minutes reads
// as one day.
std::string qyUtil::getPassTime2(double seconds) {
    const Duration time(seconds);
    if (time.days)
        return time.hours ? formatText(10930, time.days, time.hours) : formatText(10357, time.days);
    if (time.hours)
        return time.minutes ? formatText(10931, time.hours, time.minutes) : formatText(10920, time.hours);
    if (time.minutes) return formatText(10913, time.minutes);
    return secondsLeft(seconds);
}

std::string qyUtil::timeLeftText(double seconds) {
    // Needs the clock whose hours go beyond 23: 86399.7 seconds are below a day but round up to
    // "24:00:00", where the other would show "00:00:00".
    return seconds < kDay ? SprintfHHMMSSNo24(seconds) : getPassTime2(seconds);
}

std::string qyUtil::getExpireTime(double seconds) {
    const Duration time(seconds);
    if (time.days) return formatText(10357, time.days);
    if (time.hours) return formatText(10920, time.hours);
    if (time.minutes) return formatText(10913, time.minutes);
    return secondsLeft(seconds);
}

std::string qyUtil::TimeMainBtn(double seconds) {
    // Exactly an hour still goes to the clock, as "60:00"; only more than that is put in words.
    if (seconds > kHour) return getExpireTime(seconds);
    return seconds > 0 ? SprintfMMSSHave60(seconds) : "";
}

void qyUtil::setZoneOfDates(std::optional<std::int64_t> secondsAheadOfUtc) {
    zoneOfDates = secondsAheadOfUtc;
}

std::string qyUtil::SprintfYYYYMMDD(double stamp) {
    const std::tm date = calendar(stamp);
    return fmt::format("{:04}-{:02}-{:02}", date.tm_year, date.tm_mon, date.tm_mday);
}

std::string qyUtil::getDateBySecond(double stamp) {
    const std::tm date = calendar(stamp);
    return fmt::format("{:04}/{:02}/{:02}", date.tm_year, date.tm_mon, date.tm_mday);
}

std::string qyUtil::SprintfYYYYMM(double stamp) {
    const std::tm date = calendar(stamp);
    return fmt::format("{:04}{:02}", date.tm_year, date.tm_mon);
}

std::string qyUtil::SprintfMMDD(double stamp) {
    const std::tm date = calendar(stamp);
    return fmt::format("{:02}-{:02}", date.tm_mon, date.tm_mday);
}

std::string qyUtil::SprintfDD(double stamp) { return fmt::format("{:02}", calendar(stamp).tm_mday); }

Value qyUtil::Get_weekday(std::string_view kind, double stamp) {
    static constexpr std::array english = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                           "Thursday", "Friday", "Saturday"};
    static constexpr std::array chinese = {"星期日", "星期一", "星期二", "星期三",
                                           "星期四", "星期五", "星期六"};
    // The shift in calendar leaves this field alone: it runs from 0 for Sunday to 6, which fits
    // the arrays below, while "num" turns Sunday into 7.
    const int daysSinceSunday = calendar(stamp).tm_wday;
    if (kind == "num") return daysSinceSunday ? daysSinceSunday : 7;
    return (kind == "en" ? english : chinese)[static_cast<std::size_t>(daysSinceSunday)];
}

std::string qyUtil::getWeekBig(int weekday) {
    // A table because the ids don't run on: the seventh day's lies apart from the others.
    static constexpr std::array textIds = {10935, 10936, 10937, 10938, 10939, 10940, 10945};
    if (weekday <= 0) return "0";
    if (weekday > 7) return {};
    return getStringTable(textIds[static_cast<std::size_t>(weekday - 1)]);
}

std::string qyUtil::SprintfMMDDCh(std::string_view dateTime) {
    const auto [year, month, day] = fields(dateOf(dateTime), '-');
    if (isChinese(g_eLanguage)) return formatText(10923, month, day);
    // Numbers drop the leading zeros that the Chinese text receives unchanged: "2020-07-17"
    // becomes 7/17, with the blanks around it part of the result.
    return fmt::format("   {}/{} ", toNumber(month), toNumber(day));
}

std::string qyUtil::SprintfHHCh(std::string_view dateTime) {
    const auto [hour, minute, second] = fields(timeOf(dateTime), ':');
    if (isChinese(g_eLanguage)) return formatText(10922, hour);
    return fmt::format("{}:{}   ", hour, minute);
}

// Fields aren't held to a range, so "24:00:00" is 86400, which getNextRefreshTime needs for the
// end of a day.
double qyUtil::GetTimeByStr(std::string_view time) {
    const auto [hours, minutes, seconds] = fields(time, ':');
    return toNumber(hours) * kHour + toNumber(minutes) * kMinute + toNumber(seconds);
}

double qyUtil::GetTimeByDate(std::string_view dateTime) {
    const auto [year, month, day] = fields(dateOf(dateTime), '-');
    std::tm date{};
    // Undoes what calendar adds: 2020 becomes 120, and July 6.
    date.tm_year = Value(year).integer() - 1900;
    date.tm_mon = Value(month).integer() - 1;
    date.tm_mday = Value(day).integer();
    // One by one, for a day on which clocks change isn't 24 hours long.
    const int seconds = Value(GetTimeByStr(timeOf(dateTime))).integer();
    date.tm_hour = seconds / 3600;
    date.tm_min = seconds / 60 % 60;
    date.tm_sec = seconds % 60;
    // Leaves it to mktime to find out whether summer time applies on that date.
    date.tm_isdst = -1;
    // timegm reads the fields as UTC, so the zone's lead is taken off: 10:00 in a zone 28800 ahead
    // is 02:00 UTC.
    return static_cast<double>(zoneOfDates ? timegm(&date) - *zoneOfDates : std::mktime(&date));
}

// SprintfHHMMSS reduces now to its time of day without applying zoneOfDates. At 22:30:00,
// "24:00:00" is 86400 - 81000 = 5400 seconds away, and "05:00:00" gives -63000.
double qyUtil::getNextRefreshTime(std::string_view time, double now) {
    return GetTimeByStr(time) - GetTimeByStr(SprintfHHMMSS(now));
}
