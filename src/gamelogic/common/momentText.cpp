/*
 * Writes stamps as dates and times of the server's zone: the zone's offset is added first and the
 * sum is formatted as UTC, so the device's own zone plays no part.
 */
#include "gamelogic/common/momentText.h"

#include <fmt/chrono.h>

#include "base/util/Durations.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"

std::string momentText(double stamp) {
    const std::time_t there = Value(stamp + g_Self->kTimeHandler->getTimeZoneDelt()).whole();
    return fmt::format("{:%Y-%m-%d %H:%M}", fmt::gmtime(there));
}

std::string endText(double stamp) {
    constexpr std::string_view kMidnight = "00:00";
    // Nobody means the last minute of an hour.
    const std::string minuteLater = momentText(stamp + kMinute);
    // 13:59 becomes 14:00, while 14:05 stays as it is.
    const std::string end = minuteLater.ends_with(":00") ? minuteLater : momentText(stamp);
    if (!end.ends_with(kMidnight)) return end;
    // From 23:59:59 as from 00:00:00, a minute earlier still lies in the day that ends, so its
    // date is the one to keep.
    return momentText(stamp - kMinute).substr(0, end.size() - kMidnight.size()) + "24:00";
}

std::string dayAndTimeText(double stamp) {
    constexpr std::size_t kYear = 5;
    return momentText(stamp).substr(kYear);
}
