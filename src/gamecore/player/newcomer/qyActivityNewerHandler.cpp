#include "gamecore/player/newcomer/qyActivityNewerHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"

bool qyActivityNewerHandler::isNewerNextTaskOpen() const {
    return g_GameData["ActivityNewerNext"]["StartTm"].number() <= serverNow() &&
           getNewerNextTaskLeftTime() > 0;
}

double qyActivityNewerHandler::getNewerNextTaskLeftTime() const {
    const Value& event = g_GameData["ActivityNewerNext"];
    return event.isTable() ? event["EndTm"].number() - serverNow() : 0;
}
