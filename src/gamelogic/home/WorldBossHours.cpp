#include "gamelogic/home/WorldBossHours.h"

#include "base/text/TimeText.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "tables/world/WorldSettings.h"

namespace {

/// By the weekday in UTC; Sunday is 0 or 7.
bool isWorldBossDayOpen() {
    using namespace std::chrono;
    const weekday day{floor<days>(sys_seconds(seconds(std::llround(serverNow()))))};
    const Value& bossDays = m_kWorldBossCfg["weekday"];
    return bossDays.contains(day.c_encoding()) || bossDays.contains(day.iso_encoding());
}

double secondsTo(std::string_view moment) {
    return qyUtil::GetTimeByStr(m_kWorldBossCfg[moment]["time"].text()) - serverTimeOfDay();
}

}  // namespace

WorldBossHours WorldBossHours::today() {
    const bool comes = !qyFunHelper::isLockNoTip(EFuncType::World) &&
                       !g_Self->kWorldHandler->isWorldBossDead() && isWorldBossDayOpen();
    return comes ? WorldBossHours{secondsTo("startTime"), secondsTo("endTime")} : WorldBossHours{};
}
