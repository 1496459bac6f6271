#include "gamecore/player/legionwar/qyLegionWarHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"

namespace {

using enum ELegionWarState;

const Value& war() { return g_GameData["LegionWarBaseInfo"]; }

const std::map<ELegionWarState, std::string_view> kEnds = {
    {Unopen, "ApplyStartTm"},    {Normal, "ApplyStartTm"}, {Apply, "ApplyEndTm"},
    {BeforeWar, "FightStartTm"}, {Fighting, "FightEndTm"}, {EndWar, "FightEndTm"},
};

}  // namespace

ELegionWarState qyLegionWarHandler::getState() const { return ELegionWarState{war()["State"].integer()}; }

bool qyLegionWarHandler::hasApplied() const { return war()["ApplyForceId"].truth(); }

double qyLegionWarHandler::getTimeLeftByState(ELegionWarState state) const {
    const auto end = kEnds.find(state);
    return end == kEnds.end() ? 0 : std::max(war()[end->second].number() - serverNow(), 0.0);
}

bool qyLegionWarHandler::hasNotifyLegionWar() const {
    if (getState() == Apply) return !hasApplied();
    return getState() == Fighting && (!firstFight || hasAchieveGift() || hasResGainNotify());
}

bool qyLegionWarHandler::hasAchieveGift() const { return hasWaitingAward(AchieveList); }

bool qyLegionWarHandler::hasResGainNotify() const {
    if (war().isTable() && getState() != Fighting) return false;
    const Value& own = LegionWarDetail["LegionWarSelfInfo"];
    return own["ResGainNum"].number() > 0 && own["ResGainNextTm"].number() <= serverNow();
}

void qyLegionWarHandler::updateLegionWarBaseInfo(const Value& info) {
    if (info.isTable()) g_GameData.store("LegionWarBaseInfo", info);
}

void qyLegionWarHandler::updateLegionWarDetail(const Value& detail) {
    if (!detail.isTable()) return;
    LegionWarDetail = detail;
    AchieveList = detail["AchieveList"];
}

void qyLegionWarHandler::updateResultInfoData(const Value& result) {
    if (!result.isTable()) return;
    ResultInfo = result;
    AchieveList = result["AchieveList"];
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionWar_ResultInfo_Ack);
}
