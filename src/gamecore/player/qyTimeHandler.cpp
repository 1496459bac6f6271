/*
 * Keeps the server's time as a pair: the time last told and the device's clock at that moment. The
 * present is the told time plus what the device's clock has advanced since, so the two must be set
 * together. Times of day and countdowns are worked out from it in the server's zone.
 */
#include "gamecore/player/qyTimeHandler.h"

#include "base/text/TimeText.h"
#include "gamebase/window/FrameClock.h"
#include "gamecore/GameData.h"
#include "platform/Clock.h"
#include "protocol/Calendar.h"

namespace {

/// What the answer with the time took to arrive.
constexpr double kAnswerSeconds = 2;

}  // namespace

qyTimeHandler::qyTimeHandler() { setServerTime(g_GameData.GameEnvInfo.ServTime - kAnswerSeconds); }

void qyTimeHandler::setServerTime(double serverTime) {
    constexpr double kYear5138 = 1e11;
    serverTime_ = std::clamp(serverTime, -kYear5138, kYear5138);
    deviceTime_ = os_timenow();
    // The device's lead over the server: 1000 here and 940 there give 60.
    g_FrameClock.secondsFrom = deviceTime_ - serverTime_;
    qyUtil::setZoneOfDates(Value(getTimeZoneDelt()).whole());
}

double qyTimeHandler::getServerTime() const { return serverTime_ + (os_timenow() - deviceTime_); }

double qyTimeHandler::getTimeZoneDelt() const {
    return std::clamp(g_GameData.GameEnvInfo.TimeZone, -12.0, 14.0) * kHour;
}

std::string qyTimeHandler::getTimeOfDay() const {
    return qyUtil::SprintfHHMMSS(getServerTime() + getTimeZoneDelt());
}

bool qyTimeHandler::isNight() const {
    const std::string now = getTimeOfDay();
    // Texts of this fixed width sort like times. Night runs over midnight, so either test is
    // enough, and both end points belong to it.
    return now >= "19:00:00" || now <= "06:00:00";
}

std::string qyTimeHandler::getDayLeftTime() const { return timeUntil(0); }
std::string qyTimeHandler::getRefreshLeftTime() const { return timeUntil(kRefreshTime); }
std::string qyTimeHandler::getArenaRefreshLeftTime() const { return timeUntil(kArenaPaysTime); }

// At 20:00:00 (72000) the wait until 05:00:00 (18000) is 86400 + 18000 - 72000 = 32400, nine
// hours. At the very moment itself a full day is left, not zero.
std::string qyTimeHandler::timeUntil(std::int64_t timeOfDay) const {
    const double now = std::fmod(getServerTime() + getTimeZoneDelt(), kDay),
                 then = static_cast<double>(timeOfDay);
    return qyUtil::SprintfHHMMSSNo24(now < then ? then - now : kDay + then - now);
}
