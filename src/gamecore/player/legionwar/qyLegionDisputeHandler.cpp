#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "protocol/records/LegionInfo.h"

LegionDisputeBaseInfo qyLegionDisputeHandler::base() { return told<LegionDisputeBaseInfo>(); }

double qyLegionDisputeHandler::secondsAsNewMember() {
    return secondsUntil(firstDispute(told(&LegionInfo::JoinTm)));
}

void qyLegionDisputeHandler::updateLegionDisputeBaseInfo(const Value& answer) {
    if (!answer["LegionDisputeBaseInfo"].isTable()) return;
    g_GameData.store("LegionDisputeBaseInfo", answer["LegionDisputeBaseInfo"]);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_LegionDisputeBaseInfo);
}

void qyLegionDisputeHandler::updateSelfLegionInfo(const Value& answer) {
    if (!answer["SelfLegionInfo"].isTable()) return;
    selfLegionInfo = readAs<DisputeLegion>(answer["SelfLegionInfo"]);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_SelfLegionInfo);
}

void qyLegionDisputeHandler::updateEnemyLegionInfo(const Value& answer) {
    if (answer["EnemyLegionInfo"].isTable())
        enemyLegionInfo = readAs<DisputeOpponent>(answer["EnemyLegionInfo"]);
}

void qyLegionDisputeHandler::updateLegionDisputeDetail(const Value& detail) {
    updateLegionDisputeBaseInfo(detail);
    updateSelfLegionInfo(detail);
}
