/*
 * Compares day and time as text, which sorts correctly only with two-digit fields; both limits
 * themselves count as closed.
 */
#include "gamecore/player/qyKingRoadHandler.h"

#include "gamebase/text/TimeText.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"

bool qyKingRoadHandler::isKingRoadOpen() const {
    const qyTimeHandler& clock = *g_Self->kTimeHandler;
    const std::string now = qyUtil::SprintfDD(clock.getServerTime()) + " " + clock.getTimeOfDay();
    return now > "01 05:00:00" && now < "25 22:00:00";
}
