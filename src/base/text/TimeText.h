#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "base/data/Value.h"
#include "platform/Clock.h"

// Durations, dates and times of day as texts, and back. Negative durations count as 0.
namespace qyUtil {

// Clocks: seconds, rounded to the nearest, as digits with colons.
std::string SprintfHHMMSS(double seconds);
/// Hours go on beyond 24.
std::string SprintfHHMMSSNo24(double seconds);
std::string SprintfHHMM(double seconds);
std::string SprintfMMSS(double seconds);
/// An hour and more is "60:00".
std::string SprintfMMSSHave60(double seconds);

// Durations in words, in the language's own formats.
/// How long ago, 3 days at most: "1天6小时前".
std::string getPassTime(double seconds);
std::string getPassTimeShort(double seconds);
/// How long something takes, in its two largest units, down to minutes: "5天11小时", "3小时20分钟".
std::string getPassTime2(double seconds);
/// How long until something ends, everywhere: "5天11小时", and on its last day a clock, "11:09:05".
std::string timeLeftText(double seconds);
/// What is left, in its largest unit.
std::string getExpireTime(double seconds);
/// What is left on a main-screen button; "" when nothing is.
std::string TimeMainBtn(double seconds);

/// Dates, weekdays and hours are told in one zone: the device's, until a server is known. Nothing stands for
/// that.
void setZoneOfDates(std::optional<std::int64_t> secondsAheadOfUtc);

// Dates: time stamps in that calendar.
std::string SprintfYYYYMMDD(double stamp);
std::string getDateBySecond(double stamp);
std::string SprintfYYYYMM(double stamp);
std::string SprintfMMDD(double stamp);
std::string SprintfDD(double stamp);
/// The day's number from 1 (Monday) to 7 for "num", its English name for "en", else its Chinese name.
Value Get_weekday(std::string_view kind = {}, double stamp = os_timenow());
/// The number 1 to 7 of a weekday in words; "0" below, "" above.
std::string getWeekBig(int weekday);

// Texts of a period's ends, from "2020-07-17 10:00:00": date and hour.
std::string SprintfMMDDCh(std::string_view dateTime);
std::string SprintfHHCh(std::string_view dateTime);

/// The seconds of "01:02:03"; missing fields are 0.
double GetTimeByStr(std::string_view time);
/// The time stamp of "2020-07-17 10:00:00" in that calendar.
double GetTimeByDate(std::string_view dateTime);
/// Seconds from now to a time of day such as "24:00:00", negative when it has passed. `now` is the server's
/// time in the server's zone.
double getNextRefreshTime(std::string_view time, double now);

}  // namespace qyUtil
