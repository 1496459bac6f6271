#include "gamecore/player/legionwar/qyLegionWarHandler.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/waitingAwards.h"
#include "platform/Clock.h"
#include "platform/Log.h"
#include "tables/legion/qyLegionTechTable.h"

namespace {

using enum ELegionWarState;

const Value& war() { return g_GameData["LegionWarBaseInfo"]; }

const std::map<ELegionWarState, std::string_view> kEnds = {
    {Unopen, "ApplyStartTm"},    {Normal, "ApplyStartTm"}, {Apply, "ApplyEndTm"},
    {BeforeWar, "FightStartTm"}, {Fighting, "FightEndTm"}, {EndWar, "FightEndTm"},
};

void tell(qyGameEvent event) { g_GameEventMgr->sendEvent(event); }

bool isAnswer(const Value& answer, std::string_view name) {
    if (!answer.isTable()) platform::logDebug("warning: invalid {}", name);
    return answer.isTable();
}

}  // namespace

// --- its calendar ------------------------------------------------------------------------------------------

ELegionWarState qyLegionWarHandler::getState() const { return ELegionWarState{war()["State"].integer()}; }

double qyLegionWarHandler::getTimeLeftByState(ELegionWarState state) const {
    const auto end = kEnds.find(state);
    return end == kEnds.end() ? 0 : std::max(secondsUntil(war()[end->second]), 0.0);
}

bool qyLegionWarHandler::isLegionWarApplied() const { return war()["ApplyForceId"].truth(); }

bool qyLegionWarHandler::isSafeLegionWarBaseReqTime() {
    constexpr double kSecondsBetweenRequests = 3;
    const double now = os_timenow();
    if (lastBaseReqTime_ && std::abs(now - *lastBaseReqTime_) < kSecondsBetweenRequests) return false;
    lastBaseReqTime_ = now;
    return true;
}

// --- what waits for the player -----------------------------------------------------------------------------

bool qyLegionWarHandler::hasNotifyLegionWar() const {
    if (!war().isTable()) return false;
    if (getState() == Apply) return !isLegionWarApplied();
    return getState() == Fighting && (!firstFight || hasAchieveGift() || hasResGainNotify());
}

bool qyLegionWarHandler::hasAchieveGift() const { return hasWaitingAward(AchieveList); }

bool qyLegionWarHandler::hasResGainNotify() const {
    if (war().isTable() && getState() != Fighting) return false;
    const Value& own = LegionWarDetail["LegionWarSelfInfo"];
    return own["ResGainNum"].number() > 0 && own["ResGainNextTm"].number() <= serverNow();
}

bool qyLegionWarHandler::hasApplyGift() const {
    const qyLegionHandler& legion = *g_Self->kLegionHandler;
    const bool isTooYoung =
        legion.legionDetail.isTable() && !legion.isUnlocked(ELegionTechType::LegionBattle);
    return !isTooYoung && war().isTable() && getState() == Apply && !isLegionWarApplied() &&
           legion.getOfficeById(g_GameData.BaseInfo.PlayerId) != ELegionOffice::Member;
}

bool qyLegionWarHandler::hasFightFirstNotify() const {
    return war().isTable() && getState() == Fighting && isLegionWarApplied() && !firstFight;
}

double qyLegionWarHandler::getBuffLeftTimeById(int buffId) const {
    for (const Value& buff : LegionWarDetail["BuffList"].items()) {
        const double left = secondsUntil(buff["ExpireTm"]);
        if (equals(buff["BuffId"], buffId) && left > 0) return left;
    }
    return 0;
}

// --- what the server tells ---------------------------------------------------------------------------------

void qyLegionWarHandler::updateLegionWarBaseInfo(const Value& info) {
    if (info.isTable()) g_GameData.store("LegionWarBaseInfo", info);
}

void qyLegionWarHandler::updateLegionWarDetail(const Value& detail) {
    if (!detail.isTable()) return;
    LegionWarDetail = detail;
    AchieveList = detail["AchieveList"];
}

void qyLegionWarHandler::updateLegionWarMapInfo(const Value& map) {
    LegionWarMapInfo = map;
    const Value& ownPoint = LegionWarDetail["LegionWarSelfInfo"]["ToPoint"];
    noticeOccupation(map["PointBaseList"].entryWith("PointId", ownPoint.number()));
}

void qyLegionWarHandler::updateLegionWarPointDetail(const Value& detail) {
    if (!detail.isTable()) return;
    LegionWarPointDetail = detail;
    noticeOccupation(detail["PointTipsInfo"]["PointBaseInfo"]);
}

void qyLegionWarHandler::noticeOccupation(const Value& point) {
    if (!point.isRecord()) return;
    const double ownForce = war()["ApplyForceId"].number();
    const Value before = std::exchange(ownPoint_, point);
    const bool isTaken = ownForce != 0 && before["PointId"] == point["PointId"] &&
                         equals(point["OccupyForceId"], ownForce) &&
                         !equals(before["OccupyForceId"], ownForce);
    if (!isTaken) return;
    occupyResult = Value::record({{"OccupyState", 1}, {"PointId", point["PointId"]}});
    tell(qyGameEvent::Event_LegionWarOccupy_Ack);
}

void qyLegionWarHandler::updateResultInfoData(const Value& result) {
    if (!result.isTable()) return;
    ResultInfo = result;
    AchieveList = result["AchieveList"];
    tell(qyGameEvent::Event_LegionWar_ResultInfo_Ack);
}

void qyLegionWarHandler::updateLegionRankData(const Value& answer) {
    if (!answer.isTable()) return;
    LegionRank = answer["LegionRankList"];
    tell(qyGameEvent::Event_Update_LegionWarRank);
}

void qyLegionWarHandler::updateSelfRankData(const Value& answer) {
    if (!isAnswer(answer, "selfRankData")) return;
    static const std::map<ELegionWarRankType, Value qyLegionWarHandler::*> lists = {
        {ELegionWarRankType::DKP, &qyLegionWarHandler::DKPRank},
        {ELegionWarRankType::Attack, &qyLegionWarHandler::AttackRank},
        {ELegionWarRankType::Kills, &qyLegionWarHandler::KillsRank},
        {ELegionWarRankType::Defend, &qyLegionWarHandler::DefendRank},
    };
    const auto list = lists.find(readAs<ELegionWarRankType>(answer["RankType"]));
    if (list != lists.end()) this->*list->second = answer["RankList"];
    tell(qyGameEvent::Event_Update_LegionWarRank);
}

void qyLegionWarHandler::updateWarLogData(const Value& answer) {
    if (!isAnswer(answer, "warLogData")) return;
    const auto type = readAs<ELegionWarLogType>(answer["LogType"]);
    if (type == ELegionWarLogType::Buff) {
        BuffLog = answer["LogList"];
        tell(qyGameEvent::Event_Update_LegionWarBuffLog);
    } else if (type == ELegionWarLogType::Self) {
        SelfLog = answer["LogList"];
        tell(qyGameEvent::Event_Update_LegionWarLog);
    }
}
