#include "gamecore/player/qyTimeHandler.h"

#include "base/text/TimeText.h"
#include "base/util/Durations.h"
#include "gamecore/GameData.h"
#include "platform/Clock.h"

namespace {

// By the clock of UTC.
constexpr double kRefresh = 21 * kHour;
constexpr double kArenaRefresh = 13 * kHour;
/// What the answer with the time took to arrive.
constexpr double kAnswerSeconds = 2;

double secondOfDay(double time) { return time - std::floor(time / kDay) * kDay; }

}  // namespace

qyTimeHandler::qyTimeHandler() { setServerTime(g_GameData.GameEnvInfo.ServTime - kAnswerSeconds); }

void qyTimeHandler::setServerTime(double serverTime) {
    serverTime_ = serverTime;
    deviceTime_ = os_timenow();
}

double qyTimeHandler::getServerTime() const { return serverTime_ + (os_timenow() - deviceTime_); }

double qyTimeHandler::getTimeZoneDelt() const { return g_GameData.GameEnvInfo.TimeZone * kHour; }

std::string qyTimeHandler::getTimeOfDay() const {
    return qyUtil::SprintfHHMMSS(getServerTime() + getTimeZoneDelt());
}

bool qyTimeHandler::isNight() const {
    const std::string now = getTimeOfDay();
    return now >= "19:00:00" || now <= "06:00:00";
}

std::string qyTimeHandler::getDayLeftTime() const { return timeUntil(secondOfDay(kDay - getTimeZoneDelt())); }
std::string qyTimeHandler::getRefreshLeftTime() const { return timeUntil(kRefresh); }
std::string qyTimeHandler::getArenaRefreshLeftTime() const { return timeUntil(kArenaRefresh); }

std::string qyTimeHandler::timeUntil(double second) const {
    const double now = secondOfDay(getServerTime());
    return qyUtil::SprintfHHMMSSNo24(now < second ? second - now : kDay + second - now);
}
