#include "gamelogic/home/WorldBossHours.h"

#include "base/text/TimeText.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "tables/world/WorldSettings.h"

namespace {

double secondsTo(std::string_view moment) {
    return qyUtil::GetTimeByStr(m_kWorldBossCfg[moment]["time"].text()) - serverTimeOfDay();
}

}  // namespace

WorldBossHours WorldBossHours::today() {
    const bool comes = !qyFunHelper::isLockNoTip(EFuncType::World) &&
                       !g_Self->kWorldHandler->isWorldBossDead() && qyWorldHandler::isWorldBossDay();
    return comes ? WorldBossHours{secondsTo("startTime"), secondsTo("endTime")} : WorldBossHours{};
}
