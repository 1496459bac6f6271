#include "gamelogic/common/momentText.h"

#include <fmt/chrono.h>

#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"

std::string momentText(double stamp) {
    const std::time_t there = Value(stamp + g_Self->kTimeHandler->getTimeZoneDelt()).whole();
    return fmt::format("{:%Y-%m-%d %H:%M}", fmt::gmtime(there));
}

std::string dayAndTimeText(double stamp) {
    constexpr std::size_t kYear = 5;
    return momentText(stamp).substr(kYear);
}
