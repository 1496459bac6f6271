#include "localserver/legionwar/LegionWar.h"

#include "localserver/HeartBeat.h"
#include "localserver/Players.h"
#include "localserver/ServerTime.h"
#include "localserver/SetBack.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/WarAssaults.h"
#include "localserver/legionwar/WarEnd.h"
#include "localserver/legionwar/WarFighters.h"
#include "localserver/legionwar/WarMap.h"
#include "localserver/login/LoginAnswer.h"
#include "tables/legionwar/LegionWarSettings.h"
#include "tables/legionwar/qyWarBuffTable.h"

const Note<LegionWar> kLegionWar{"LegionWar"};

namespace {

enum Buff { ShorterRest = 1, MorePower, MoreAttacks };

int raised(int limit, const LegionWar& war, Buff buff) {
    return static_cast<int>(std::lround(limit * war.factorOf(buff)));
}

void setLimits(LegionWar& war) {
    war.Self.ActionPowerMax = raised(m_kLegionWarBasetable.actionPowerMaxNum, war, MorePower);
    war.Self.AttackMaxNum = raised(m_kLegionWarBasetable.attackMaxNum, war, MoreAttacks);
    war.Self.ResGainMaxNum = m_kLegionWarBasetable.resGain.maxNum;
}

void recover(WarSelfInfo& own) {
    own.ActionPower = own.ActionPowerMax;
    own.AttackNum = own.AttackMaxNum;
}

LegionWar newWar(const Role& role) {
    const WarCalendar calendar = warCalendar();
    LegionWar war{.ApplyStartTm = calendar.ApplyStartTm,
                  .LegionId = kLegion.of(role).LegionId,
                  .AdvancedTm = calendar.FightStartTm,
                  .Points = firstPoints(),
                  .IsPaid = serverTime() >= calendar.FightEndTm};
    setLimits(war);
    recover(war.Self);
    war.Self.ResGainNum = war.Self.ResGainMaxNum;
    return war;
}

/// An adviser applies at the last moment. Who is alone in a legion has to do it in time.
void applyAtLast(const Role& role, LegionWar& war) {
    const Legion& legion = kLegion.of(role);
    if (war.ForceId == 0 && legion.Members.size() > 1) takeSide(war, usualSide(legion.LegionId));
}

void recoverGathering(WarSelfInfo& own) {
    const std::int64_t pause = m_kLegionWarBasetable.resGain.recoverCD;
    for (; own.ResGainNum < own.ResGainMaxNum && own.ResGainRecoverTm <= serverTime(); ++own.ResGainNum)
        own.ResGainRecoverTm += pause;
    if (own.ResGainNum == own.ResGainMaxNum) own.ResGainRecoverTm = 0;
}

void refresh(LegionWar& war) {
    const auto now = static_cast<double>(serverTime());
    std::erase_if(war.BuffList, [now](const WarBuff& buff) { return !buff.works(now); });
    setLimits(war);
    recoverGathering(war.Self);
    if (war.Self.BackCityTm == 0 || war.Self.BackCityTm > serverTime()) return;
    recover(war.Self);
    war.Self.BackCityTm = 0;
}

/// As long as the war has lasted by now.
void fight(Role& role) {
    LegionWar& war = kLegionWar.of(role);
    const WarCalendar calendar = warCalendar(war.ApplyStartTm);
    if (war.ApplyStartTm == 0 || serverTime() < calendar.ApplyEndTm) return;
    applyAtLast(role, war);
    const std::int64_t before = war.AdvancedTm;
    advanceMap(role, std::min(serverTime(), calendar.FightEndTm));
    refresh(war);
    faceAssaults(role, before);
    if (war.isDecided() || serverTime() >= calendar.FightEndTm) payWar(role);
}

const OnSetBack rested{[](Role& role) {
    const LegionWarSettings& pauses = m_kLegionWarBasetable;
    LegionWar& war = kLegionWar.of(role);
    endPause(war.AdvancedTm, 0);
    endPause(war.ProtectTm, pauses.protectCD);
    endPause(war.Self.ArriveTm, pauses.moveCD);
    endPause(war.Self.BackCityTm, pauses.backCityCD);
    endPause(war.Self.ResGainNextTm, pauses.resGain.gainCD);
    endPause(war.Self.ResGainRecoverTm, pauses.resGain.recoverCD);
}};

const OnArrival back{[](Role& role, Players&) { enterWar(role); }};
/// Nobody has to look at the war to be paid.
const OnHeartBeat ended{[](Role& role) {
    const LegionWar& war = kLegionWar.of(role);
    if (war.ForceId != 0 && !war.IsPaid && serverTime() >= warCalendar(war.ApplyStartTm).FightEndTm)
        enterWar(role);
}};
/// Who leaves in the middle of a war is paid for what they have done by then.
const OnLegionLeft settled{[](Role& role) {
    if (enterWar(role).Self.DKP > 0) payWar(role);
    OnWarOver::run(role);
}};
const OnLoginAnswer told{
    [](const Role& role, Value& answer) { answer.set("LegionWarBaseInfo", toValue(warBaseInfo(role))); }};

}  // namespace

ELegionWarState LegionWar::state() const {
    const ELegionWarState phase = warCalendar().phase();
    return phase == ELegionWarState::Fighting && isDecided() ? ELegionWarState::EndWar : phase;
}

bool LegionWar::isDecided() const { return m_kLegionWarBasetable.isWonWith(std::max(RedScore, BlueScore)); }

double LegionWar::factorOf(int buffId) const {
    const auto buff = std::ranges::find(BuffList, buffId, &WarBuff::BuffId);
    const bool works = buff != BuffList.end() && buff->works(static_cast<double>(serverTime()));
    return works ? 1 + g_WarBuffTable.getOrEmpty(buffId).addition : 1;
}

LegionWar& enterWar(Role& role) {
    LegionWar& war = kLegionWar.of(role);
    const bool isSameLegion = war.LegionId == kLegion.of(role).LegionId;
    const bool isSameWar = war.ApplyStartTm == warCalendar().ApplyStartTm;
    if (isSameLegion && !isSameWar) fight(role);  // it has ended without the player
    if (!isSameLegion || !isSameWar) {
        if (!isSameWar && war.ForceId != 0) OnWarOver::run(role);
        const bool isPaid = isSameWar && war.IsPaid;  // who changes the legion isn't paid again
        war = newWar(role);
        war.IsPaid |= isPaid;
    }
    fight(role);
    return war;
}

void takeSide(LegionWar& war, int forceId) { war.ForceId = war.Self.FromPoint = war.Self.ToPoint = forceId; }

std::optional<EErrorCode> whyNotAct(const LegionWar& war) {
    if (war.state() != ELegionWarState::Fighting) return EErrorCode::LegionWarPhaseOver;
    if (war.ForceId == 0) return EErrorCode::LegionNotInWar;
    if (war.Self.BackCityTm != 0 || war.Defeat.PointId != 0 || !war.hasArrived())
        return EErrorCode::CoolingDown;
    return std::nullopt;
}

void goHome(LegionWar& war) {
    const double rest = m_kLegionWarBasetable.backCityCD * war.factorOf(ShorterRest);
    war.Self.FromPoint = std::exchange(war.Self.ToPoint, war.ForceId);
    war.Self.ArriveTm = serverTime();
    war.Self.BackCityTm = serverTime() + std::llround(rest);
    war.Defeat = {};
}

void logWar(std::vector<ServerLogEntry>& log, int textNumber, const Value::List& values) {
    const std::string key = fmt::format("legionWar.logtemp.type.{}", textNumber);
    noteFirst(log, {serverTime(), serverText(key, values)});
}

LegionWarBaseInfo warBaseInfo(const Role& role) {
    const LegionWar& war = kLegionWar.of(role);
    const WarCalendar calendar = warCalendar();
    LegionWarBaseInfo info{.State = war.state(),
                           .ApplyStartTm = calendar.ApplyStartTm,
                           .ApplyEndTm = calendar.ApplyEndTm,
                           .FightStartTm = calendar.FightStartTm,
                           .FightEndTm = calendar.FightEndTm,
                           .ApplyForceId = war.ForceId};
    if (info.isOver()) info.ApplyStartTm = calendar.NextApplyStartTm;
    return info;
}

LegionWarDetail warDetail(const Role& role) {
    const LegionWar& war = kLegionWar.of(role);
    int legionMerit = 0;
    for (const WarFighter& fighter : rankedFighters(role, war.ForceId)) {
        if (fighter.LegionName == kLegion.of(role).LegionName) legionMerit += fighter.DKP;
    }
    LegionWarDetail detail{.BuffList = war.BuffList, .MarkPoint = war.MarkPoint, .BeBackInfo = war.Defeat};
    detail.LegionWarSelfInfo = LegionWarDetail::Self{war.Self, legionMerit};
    OnWarDetail::run(role, detail);
    return detail;
}

Value withWarDetail(const Role& role) {
    return Value::record({{"LegionWarDetail", toValue(warDetail(role))}});
}
