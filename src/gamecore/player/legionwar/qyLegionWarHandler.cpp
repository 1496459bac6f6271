/*
 * Answers the screens' questions about the legion war from what the server last told. The calendar
 * lives in the game data and is read through base(), while detail, map, results, ranks and logs
 * are members that the update methods replace. Where an update sends an event, it does so after
 * storing the data, so listeners read the new state. The map and the point detail both pass the
 * player's point to noticeOccupation(), which compares it with the previous report.
 */
#include "gamecore/player/legionwar/qyLegionWarHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "platform/Clock.h"
#include "platform/Log.h"
#include "tables/legion/qyLegionTechTable.h"

namespace {

using enum ELegionWarState;

// Each state maps to the moment that ends it. EndWar shares the end of the fight with Fighting, so
// its countdown reads 0 once that moment has passed.
const std::map<ELegionWarState, std::int64_t LegionWarBaseInfo::*> kEnds = {
    {Unopen, &LegionWarBaseInfo::ApplyStartTm}, {Normal, &LegionWarBaseInfo::ApplyStartTm},
    {Apply, &LegionWarBaseInfo::ApplyEndTm},    {BeforeWar, &LegionWarBaseInfo::FightStartTm},
    {Fighting, &LegionWarBaseInfo::FightEndTm}, {EndWar, &LegionWarBaseInfo::FightEndTm},
};

void tell(GameEvent event) { g_GameEventMgr->sendEvent(event); }

bool isAnswer(const Value& answer, std::string_view name) {
    if (!answer.isTable()) platform::logDebug("warning: invalid {}", name);
    return answer.isTable();
}

}  // namespace

// --- its calendar ------------------------------------------------------------------------------------------

bool qyLegionWarHandler::isKnown() { return isTold<LegionWarBaseInfo>(); }

LegionWarBaseInfo qyLegionWarHandler::base() { return told<LegionWarBaseInfo>(); }

ELegionWarState qyLegionWarHandler::getState() const { return base().State; }

double qyLegionWarHandler::getTimeLeftByState(ELegionWarState state) const {
    const auto end = kEnds.find(state);
    // A state without an entry gives 0, and so does a moment that has passed: 90 seconds ahead
    // yields 90, 5 seconds ago yields 0.
    return end == kEnds.end() ? 0 : std::max(secondsUntil(base().*end->second), 0.0);
}

bool qyLegionWarHandler::isLegionWarApplied() const { return base().hasSide(); }

// Saying yes also starts the wait anew, so ask only when the request will follow. A refusal leaves
// the stored time alone: calls at 10, 12 and 13 seconds give true, false, true.
bool qyLegionWarHandler::isSafeLegionWarBaseReqTime() {
    constexpr double kSecondsBetweenRequests = 3;
    const double now = os_timenow();
    // The absolute difference lets a request through when the clock was set far back, instead of
    // refusing until it catches up.
    if (lastBaseReqTime_ && std::abs(now - *lastBaseReqTime_) < kSecondsBetweenRequests) return false;
    lastBaseReqTime_ = now;
    return true;
}

// --- what waits for the player -----------------------------------------------------------------------------

bool qyLegionWarHandler::hasNotifyLegionWar() const {
    if (!isKnown()) return false;
    // While sides are being chosen only the missing choice counts; whether this player may choose
    // is left to hasApplyGift().
    if (getState() == Apply) return !isLegionWarApplied();
    return getState() == Fighting && (!firstFight || hasAchieveGift() || hasResGainNotify());
}

bool qyLegionWarHandler::hasAchieveGift() const {
    return std::ranges::count(AchieveList, ClaimState::Waiting, &WarAchievement::State) > 0;
}

bool qyLegionWarHandler::hasResGainNotify() const {
    // Only a calendar that was told can rule the gain out; until then the detail alone decides.
    if (isKnown() && getState() != Fighting) return false;
    const WarSelfInfo own = LegionWarDetail.own();
    return own.ResGainNum > 0 && secondsUntil(own.ResGainNextTm) <= 0;
}

bool qyLegionWarHandler::hasApplyGift() const {
    const qyLegionHandler& legion = *g_Self->kLegionHandler;
    // Without the legion's detail the technology can't be judged, so the remaining conditions
    // decide.
    const bool isTooYoung = legion.legionDetail && !legion.isUnlocked(ELegionTechType::LegionBattle);
    return !isTooYoung && isKnown() && getState() == Apply && !isLegionWarApplied() &&
           legion.getOfficeById(g_GameData.BaseInfo.PlayerId) != ELegionOffice::Member;
}

bool qyLegionWarHandler::hasFightFirstNotify() const {
    return isKnown() && getState() == Fighting && isLegionWarApplied() && !firstFight;
}

double qyLegionWarHandler::getBuffLeftTimeById(int buffId) const {
    for (const WarBuff& buff : LegionWarDetail.BuffList) {
        // An entry that doesn't work now is passed over, so a later one with the same id still
        // counts.
        if (buff.BuffId == buffId && buff.works(serverNow())) return secondsUntil(buff.ExpireTm);
    }
    return 0;
}

// --- what the server tells ---------------------------------------------------------------------------------

void qyLegionWarHandler::updateLegionWarBaseInfo(const Value& info) {
    if (info.isTable()) g_GameData.store("LegionWarBaseInfo", info);
}

void qyLegionWarHandler::updateLegionWarDetail(const Value& detail) {
    if (!detail.isTable()) return;
    LegionWarDetail = readAs<::LegionWarDetail>(detail);
    AchieveList = LegionWarDetail.AchieveList;
}

void qyLegionWarHandler::updateLegionWarMapInfo(const Value& map) {
    LegionWarMapInfo = readAs<::LegionWarMapInfo>(map);
    const auto& points = LegionWarMapInfo.PointBaseList;
    // The point's id comes from the stored detail, so a detail that arrives after the map only
    // takes effect here with the next map.
    const auto own = std::ranges::find(points, LegionWarDetail.own().ToPoint, &WarPoint::PointId);
    if (own != points.end()) noticeOccupation(*own);
}

void qyLegionWarHandler::updateLegionWarPointDetail(const Value& detail) {
    if (!detail.isTable()) return;
    LegionWarPointDetail = readAs<::LegionWarPointDetail>(detail);
    const WarPoint& own = LegionWarPointDetail->PointTipsInfo.PointBaseInfo;
    // Passing on id 0 would overwrite the remembered point, and the next real report would then
    // look like a first sight.
    if (own.PointId != 0) noticeOccupation(own);
}

void qyLegionWarHandler::noticeOccupation(const WarPoint& point) {
    const int ownForce = base().ApplyForceId;
    // Each report replaces the remembered one, even when nothing was taken. If point 7 passes from
    // force 2 to the player's force 1, that is a capture; a first report of 7, or a move there
    // from point 6, is only remembered.
    const WarPoint before = std::exchange(ownPoint_, point);
    const bool isTaken = ownForce != 0 && before.PointId == point.PointId &&
                         point.OccupyForceId == ownForce && before.OccupyForceId != ownForce;
    if (!isTaken) return;
    occupyResult = point.PointId;
    tell(qyGameEvent::Event_LegionWarOccupy_Ack);
}

void qyLegionWarHandler::updateResultInfoData(const Value& result) {
    if (!result.isTable()) return;
    ResultInfo = readAs<LegionWarResult>(result);
    AchieveList = ResultInfo.AchieveList;
    tell(qyGameEvent::Event_LegionWar_ResultInfo_Ack);
}

void qyLegionWarHandler::updateLegionRankData(const Value& answer) {
    if (!answer.isTable()) return;
    LegionRank = readAs<std::vector<WarLegionRank>>(answer["LegionRankList"]);
    tell(qyGameEvent::Event_Update_LegionWarRank);
}

void qyLegionWarHandler::updateSelfRankData(const Value& answer) {
    if (!isAnswer(answer, "selfRankData")) return;
    static const std::map<ELegionWarRankType, std::vector<WarPlayerRank> qyLegionWarHandler::*> lists = {
        {ELegionWarRankType::DKP, &qyLegionWarHandler::DKPRank},
        {ELegionWarRankType::Attack, &qyLegionWarHandler::AttackRank},
        {ELegionWarRankType::Kills, &qyLegionWarHandler::KillsRank},
        {ELegionWarRankType::Defend, &qyLegionWarHandler::DefendRank},
    };
    const auto list = lists.find(readAs<ELegionWarRankType>(answer["RankType"]));
    // A rank type without a list changes none, yet the event still goes out.
    if (list != lists.end()) readInto(this->*list->second, answer["RankList"]);
    tell(qyGameEvent::Event_Update_LegionWarRank);
}

void qyLegionWarHandler::updateWarLogData(const Value& answer) {
    if (!isAnswer(answer, "warLogData")) return;
    const auto type = readAs<ELegionWarLogType>(answer["LogType"]);
    if (type == ELegionWarLogType::Buff) {
        BuffLog = answer["LogList"];
        tell(qyGameEvent::Event_Update_LegionWarBuffLog);
    } else if (type == ELegionWarLogType::Self) {
        SelfLog = readAs<std::vector<ServerLogEntry>>(answer["LogList"]);
        tell(qyGameEvent::Event_Update_LegionWarLog);
    }
}
