/*
 * Reckons all the phases of a war from the second its applications begin: 18:45, then preparation
 * from 19:00, fighting from 20:00 to 21:20, and quiet until the next 18:45. Nothing is stored; the
 * server's clock decides which war is on.
 */
#include "localserver/legionwar/WarCalendar.h"

#include "localserver/Calendar.h"

namespace {

// The city counts an hour from the last application to the battle.
constexpr std::int64_t kApply = 15 * kMinute, kPrepare = 60 * kMinute, kFight = 80 * kMinute;
/// After midnight. The legions fight from eight on.
constexpr std::int64_t kBegins = 20 * kHour - kPrepare - kApply;

std::int64_t startOf(ELegionWarState phase, const WarCalendar& war) {
    switch (phase) {
        case ELegionWarState::Apply:
            return war.ApplyStartTm;
        case ELegionWarState::BeforeWar:
            return war.ApplyEndTm;
        case ELegionWarState::Fighting:
            return war.FightStartTm;
        default:
            return war.FightEndTm;
    }
}

}  // namespace

WarCalendar warCalendar() {
    const std::int64_t todays = startOfToday() + kBegins;
    // Until 18:45 yesterday's war is still the current one, so at noon its phase is `Normal`.
    return warCalendar(serverTime() < todays ? todays - kSecondsADay : todays);
}

WarCalendar warCalendar(std::int64_t applyStart) {
    const std::int64_t applyEnd = applyStart + kApply, fightStart = applyEnd + kPrepare;
    return {.ApplyStartTm = applyStart,
            .ApplyEndTm = applyEnd,
            .FightStartTm = fightStart,
            .FightEndTm = fightStart + kFight,
            .NextApplyStartTm = applyStart + kSecondsADay};
}

ELegionWarState WarCalendar::phase() const {
    const std::int64_t now = serverTime();
    // Each phase ends just before the next one's first second: at 19:00:00 it is already
    // `BeforeWar`.
    if (now < ApplyEndTm) return ELegionWarState::Apply;
    if (now < FightStartTm) return ELegionWarState::BeforeWar;
    return now < FightEndTm ? ELegionWarState::Fighting : ELegionWarState::Normal;
}

std::int64_t nextStartOf(ELegionWarState phase) {
    const WarCalendar war = warCalendar();
    const std::int64_t start = startOf(phase, war);
    // A phase that begins this very second still counts. Asked for `Fighting` at 20:30, it answers
    // tomorrow's 20:00.
    return start >= serverTime() ? start : startOf(phase, warCalendar(war.NextApplyStartTm));
}
