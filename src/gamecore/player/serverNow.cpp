#include "gamecore/player/serverNow.h"

#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "protocol/Calendar.h"

double serverNow() { return g_Self->kTimeHandler->getServerTime(); }

double secondsUntil(double moment) { return moment - serverNow(); }

double serverTimeOfDay() {
    return std::fmod(std::round(serverNow() + g_Self->kTimeHandler->getTimeZoneDelt()), kDay);
}

Calendar serverCalendar() { return {Value(g_Self->kTimeHandler->getTimeZoneDelt()).whole()}; }
