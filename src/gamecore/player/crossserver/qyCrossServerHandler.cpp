/*
 * Takes the server's answers about the cross-server contest into the handler's fields and tells
 * listeners of most of them by event. An answer first passes isGiven; then the record known so far
 * is replaced as a whole, and only after that does the event go out, so a listener finds the new
 * state. The two rank lookups at the end read the ranking that was stored last.
 */
#include "gamecore/player/crossserver/qyCrossServerHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/crossserver/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/told.h"
#include "platform/Log.h"

using namespace qyGameEvent;

namespace {

bool isGiven(const Value& record, std::string_view name) {
    if (!record.isNothing() && !record.isTable()) platform::logWarning("warning: invalid {}", name);
    return record.isTable();
}

template <class Record>
void takeOver(Record& known, const Value& told, std::string_view name, GameEvent event) {
    if (!isGiven(told, name)) return;
    known = readAs<Record>(told);
    g_GameEventMgr->sendEvent(event);
}

// The id remembered for this account, or -1 without one, so that an empty text is never read as a
// number.
int ownServerId() {
    const std::string id = qyGameCore::Instance().getConfigValue(ofAccount(CONFIG_KEY_LAST_SERVERID));
    return id.empty() ? -1 : Value(id).integer();
}

}  // namespace

CrossServerBaseInfo qyCrossServerHandler::base() { return told<CrossServerBaseInfo>(); }

double qyCrossServerHandler::secondsUntilOpening() {
    // 10:00 by the server's clock, written as if that clock showed UTC; taking off the zone's
    // offset gives the true moment. With an offset of 28800 seconds the opening falls at
    // 1594951200. The result is negative once it has passed.
    constexpr double kOpeningInUtc = 1'594'980'000;
    const qyTimeHandler& clock = *g_Self->kTimeHandler;
    return kOpeningInUtc - clock.getTimeZoneDelt() - clock.getServerTime();
}

// Must run before the new detail is taken over, or the old and the new standing would be the same.
void qyCrossServerHandler::rememberStanding() {
    const auto achieved = detail().SelfAchieveInfo;
    oldOfficeId = achieved.OfficeId;
    oldLadderRank = achieved.LadderRank;
}

void qyCrossServerHandler::updateCrossServer(const Value& data) {
    updateSelfDetail(data["CrossServerSelfDetail"]);
    updateCrossServerRankInfo(data["CrossServerRankInfo"]);
    updateCrossServerLadderList(data["CrossServerLadderList"]);
}

// Written out instead of using takeOver, whose Record would here be the optional and not the
// detail inside it.
void qyCrossServerHandler::updateSelfDetail(const Value& told) {
    if (!isGiven(told, "crossServerSelfDetail")) return;
    crossServerSelfDetail = readAs<CrossServerDetail>(told);
    g_GameEventMgr->sendEvent(Event_Update_CrossServerDetail);
}

void qyCrossServerHandler::updateSelfBaseInfo(const Value& info) {
    if (!isGiven(info, "SelfBaseInfo")) return;
    // Only the base part is new; the achievements are carried over from detail(), which gives
    // default ones if none were told yet.
    crossServerSelfDetail = {readAs<CrossServerDetail::Base>(info), detail().SelfAchieveInfo};
    g_GameEventMgr->sendEvent(Event_Update_CrossServerDetail);
}

void qyCrossServerHandler::updateCrossServerLadderList(const Value& list) {
    takeOver(crossServerLadderList, list, "crossServerLadderList", Event_CrossServerLadderList);
}

void qyCrossServerHandler::updateCrossServerRankInfo(const Value& info) {
    takeOver(crossServerRankInfo, info, "crossServerRankInfo", Event_CrossServerRankInfo);
}

// Sends no event, so listeners don't learn of new opponents from here.
void qyCrossServerHandler::updateCrossServerCombatStart(const Value& answer) {
    if (isGiven(answer, "crossServerCombatStart"))
        playerList = readAs<std::vector<Contestant>>(answer["PlayerList"]);
}

void qyCrossServerHandler::updateCrossServerHistoryRankInfo(const Value& info) {
    takeOver(historyRankInfo, info, "historyRankInfo", Event_CSHistoryRankInfo_Ack);
}

const Value& qyCrossServerHandler::getPlayerInfoByRank(int rank) const {
    return crossServerRankInfo.RankList.entryWith("Rank", rank);
}

const Value& qyCrossServerHandler::getSelfPlayerInfoByRank() const {
    static const Value nobody;
    const Value* best = &nobody;
    // The list's order isn't relied on: of own-server entries with ranks 7, 3 and 12 the one with
    // 3 wins. The result refers into the stored list, so don't keep it across
    // updateCrossServerRankInfo.
    for (const Value& entry : crossServerRankInfo.RankList.items()) {
        if (readAs<PlayerInfo>(entry["PlayerBaseInfo"]).ServerId != ownServerId()) continue;
        if (best->isNothing() || entry["Rank"].integer() < (*best)["Rank"].integer()) best = &entry;
    }
    return *best;
}
