/*
 * Turns the configured hours of the world boss into seconds from now, for the home screen's button
 * and for the idle tip. Both values are measured within the current day and are meant to be asked
 * for anew, as they age with the clock.
 */
#include "gamelogic/home/WorldBossHours.h"

#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "tables/world/WorldSettings.h"

namespace {

// Positive before the moment and negative after it. For a fight from 12:00 to 14:00, half past
// twelve gives -1800 to the start and 5400 to the end, which isFightOn takes as running.
double secondsTo(const WorldBossSettings::Moment& moment) { return moment.seconds() - serverTimeOfDay(); }

}  // namespace

WorldBossHours WorldBossHours::today() {
    // The world and the boss must both be unlocked, the boss alive and the day one of its own; if
    // one of these fails, both values are 0 and no fight is on.
    const bool comes = !qyFunHelper::isLockNoTip(EFuncType::World) &&
                       !qyFunHelper::isLockNoTip(EFuncType::WorldBoss) &&
                       !g_Self->kWorldHandler->isWorldBossDead() && qyWorldHandler::isWorldBossDay();
    return comes ? WorldBossHours{secondsTo(m_kWorldBossCfg.startTime), secondsTo(m_kWorldBossCfg.endTime)}
                 : WorldBossHours{};
}
