/*
 * Checks how durations, dates and times of day are written and read. Calendar functions depend on
 * the device's time zone, so the fixture sets one and later removes it; g_eLanguage is put back
 * too, as some texts follow it.
 */
#include <gmock/gmock.h>

#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"

namespace {

using namespace qyUtil;

constexpr double kHour = 3600;
constexpr double kDay = 24 * kHour;

/// A device in the server's land.
struct TimeText : testing::Test {
    TimeText() {
        // A change of TZ surely takes effect only with tzset, so the two always go together.
        setenv("TZ", "Asia/Shanghai", 1);
        tzset();
    }
    ~TimeText() override {
        unsetenv("TZ");
        tzset();
        g_eLanguage = ELanguageType::zh_cn;
    }
};

TEST_F(TimeText, WritesDurations) {
    using Write = std::string (*)(double);
    // 90061 seconds are one day, one hour, one minute and one second: SprintfHHMMSS drops the day,
    // the No24 form counts 25 hours. Part seconds can carry over, as 59.5 becomes 01:00.
    // getPassTime stops at three days, so 100 hours still give 3天前, and TimeMainBtn changes to
    // hours only above a full hour.
    const std::vector<std::tuple<Write, double, std::string>> cases = {
        {SprintfHHMMSS, 90061, "01:01:01"},
        {SprintfHHMMSSNo24, 90061, "25:01:01"},
        {SprintfHHMMSSNo24, -5, "00:00:00"},
        {SprintfHHMM, 90061, "01:01"},
        {SprintfMMSS, 59.5, "01:00"},
        {SprintfMMSS, kHour, "00:00"},
        {SprintfMMSSHave60, kHour, "60:00"},
        {SprintfMMSSHave60, 61, "01:01"},
        {getPassTime, 30, "刚刚"},
        {getPassTime, 30 * kHour, "1天6小时前"},
        {getPassTime, 100 * kHour, "3天前"},
        {getPassTime, kHour + 61, "1小时1分钟前"},
        {getPassTime, 12 * kHour, "12小时前"},
        {getPassTimeShort, 30 * kHour, "1天前"},
        {getPassTimeShort, 2 * kHour, "2小时前"},
        {getPassTime2, 0, "0秒"},
        {getPassTime2, 5 * kDay + 11 * kHour + 61, "5天11小时"},
        {getPassTime2, 5 * kDay + 61, "5天"},
        {getPassTime2, kHour + 61, "1小时1分钟"},
        {timeLeftText, 5 * kDay + 11 * kHour, "5天11小时"},
        {timeLeftText, 11 * kHour + 61, "11:01:01"},
        {getExpireTime, 59.2, "60秒"},
        {getExpireTime, 30 * kHour, "1天"},
        {TimeMainBtn, 0, ""},
        {TimeMainBtn, kHour - 0.4, "60:00"},
        {TimeMainBtn, kHour, "60:00"},
        {TimeMainBtn, kHour + 1, "1小时"},
    };
    for (const auto& [write, seconds, text] : cases) EXPECT_EQ(write(seconds), text) << seconds;
}

TEST_F(TimeText, ReadsTheHoursOfADayOnWhichClocksChange) {
    setenv("TZ", "Europe/Berlin", 1);
    tzset();
    // Clocks go forward that night, so ten o'clock is only nine hours after midnight. Adding ten
    // hours to midnight would give a stamp 3600 too high.
    EXPECT_EQ(GetTimeByDate("2026-03-29 10:00:00"), 1774771200);
}

TEST_F(TimeText, ReadsAndWritesTheDevicesCalendar) {
    // 09:30:05 in Shanghai is 01:30:05 UTC.
    const double stamp = GetTimeByDate("2020-07-17 09:30:05");
    EXPECT_EQ(stamp, 1594949405);
    EXPECT_EQ(SprintfYYYYMMDD(stamp), "2020-07-17");
    EXPECT_EQ(getDateBySecond(stamp), "2020/07/17");
    EXPECT_EQ(SprintfYYYYMM(stamp), "202007");
    EXPECT_EQ(SprintfMMDD(stamp), "07-17");
    EXPECT_EQ(SprintfDD(stamp), "17");

    EXPECT_EQ(Get_weekday({}, stamp).text(), "星期五");
    EXPECT_EQ(Get_weekday("en", stamp).text(), "Friday");
    // Two days after the Friday comes Sunday, which counts as 7, not 0.
    EXPECT_EQ(Get_weekday("num", stamp + 2 * kDay).integer(), 7);
    EXPECT_EQ(getWeekBig(7), "日");
    EXPECT_EQ(getWeekBig(0), "0");
    EXPECT_EQ(getWeekBig(8), "");
}

TEST_F(TimeText, WritesTheEndsOfAPeriod) {
    EXPECT_EQ(SprintfMMDDCh("2020-07-17 09:30:00") + SprintfHHCh("2020-07-17 09:30:00"), "07月17日09时");
    g_eLanguage = ELanguageType::en;
    // The English form moves the day and month into slashes and pads with blanks, so the two
    // halves still join into one line.
    EXPECT_EQ(SprintfMMDDCh("2020-07-17 09:30:00") + SprintfHHCh("2020-07-17 09:30:00"), "   7/17 09:30   ");
}

TEST_F(TimeText, CountsToATimeOfDay) {
    EXPECT_EQ(GetTimeByStr("01:02:03"), 3723);
    EXPECT_EQ(GetTimeByStr("9"), 9 * kHour);
    // Whole days are taken off the stamp without regard to the time zone, which leaves 23:00 and
    // one hour to go.
    EXPECT_EQ(getNextRefreshTime("24:00:00", 10 * kDay + 23 * kHour), kHour);
    // A time already past today gives a negative result; it isn't moved to tomorrow.
    EXPECT_EQ(getNextRefreshTime("05:00:00", 6 * kHour), -kHour);
}

}  // namespace
