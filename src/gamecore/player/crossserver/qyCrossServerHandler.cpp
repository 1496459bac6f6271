#include "gamecore/player/crossserver/qyCrossServerHandler.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "platform/Log.h"

using enum qyGameEvent;

namespace {

bool isGiven(const Value& record, std::string_view name) {
    if (!record.isNothing() && !record.isTable()) platform::logWarning("warning: invalid {}", name);
    return record.isTable();
}

void takeOver(Value& known, const Value& told, std::string_view name, qyGameEvent event) {
    if (!isGiven(told, name)) return;
    known = told;
    g_GameEventMgr->sendEvent(event);
}

int ownServerId() {
    const std::string id = qyGameCore::Instance().getConfigValue(CONFIG_KEY_LAST_SERVERID);
    return id.empty() ? -1 : Value(id).integer();
}

}  // namespace

double qyCrossServerHandler::secondsUntilOpening() {
    constexpr double kOpeningInUtc = 1'594'980'000;
    const qyTimeHandler& clock = *g_Self->kTimeHandler;
    return kOpeningInUtc - clock.getTimeZoneDelt() - clock.getServerTime();
}

void qyCrossServerHandler::rememberStanding() {
    const Value& achieved = crossServerSelfDetail["SelfAchieveInfo"];
    oldOfficeId = achieved["OfficeId"].integer();
    oldLadderRank = achieved["LadderRank"].integer();
}

void qyCrossServerHandler::updateCrossServer(const Value& data) {
    updateSelfDetail(data["CrossServerSelfDetail"]);
    updateCrossServerRankInfo(data["CrossServerRankInfo"]);
    updateCrossServerLadderList(data["CrossServerLadderList"]);
}

void qyCrossServerHandler::updateSelfDetail(const Value& told) {
    takeOver(crossServerSelfDetail, told, "crossServerSelfDetail", Event_Update_CrossServerDetail);
}

void qyCrossServerHandler::updateSelfBaseInfo(const Value& info) {
    if (!isGiven(info, "SelfBaseInfo")) return;
    crossServerSelfDetail.set("SelfBaseInfo", info);
    g_GameEventMgr->sendEvent(Event_Update_CrossServerDetail);
}

void qyCrossServerHandler::updateCrossServerLadderList(const Value& list) {
    takeOver(crossServerLadderList, list, "crossServerLadderList", Event_CrossServerLadderList);
}

void qyCrossServerHandler::updateCrossServerRankInfo(const Value& info) {
    takeOver(crossServerRankInfo, info, "crossServerRankInfo", Event_CrossServerRankInfo);
}

void qyCrossServerHandler::updateCrossServerCombatStart(const Value& answer) {
    if (isGiven(answer, "crossServerCombatStart")) playerList = answer["PlayerList"];
}

void qyCrossServerHandler::updateCrossServerHistoryRankInfo(const Value& info) {
    takeOver(historyRankInfo, info, "historyRankInfo", Event_CSHistoryRankInfo_Ack);
}

const Value& qyCrossServerHandler::getPlayerInfoByRank(int rank) const {
    return crossServerRankInfo["RankList"].entryWith("Rank", rank);
}

const Value& qyCrossServerHandler::getSelfPlayerInfoByRank() const {
    static const Value nobody;
    const Value* best = &nobody;
    for (const Value& entry : crossServerRankInfo["RankList"].items()) {
        if (entry["PlayerBaseInfo"]["ServerId"].integer() != ownServerId()) continue;
        if (best->isNothing() || entry["Rank"].integer() < (*best)["Rank"].integer()) best = &entry;
    }
    return *best;
}
