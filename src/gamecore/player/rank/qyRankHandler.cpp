/*
 * Checks each rank answer, keeps it and notes the server's time for its tab; a refused answer
 * leaves the old list and its time as they were. Answers of the common kind find their place
 * through kCommonLists. The arena line-up differs: it is read into a typed record and announced by
 * an event, with no time noted.
 */
#include "gamecore/player/rank/qyRankHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/rank/Events.h"
#include "gamecore/player/serverNow.h"
#include "platform/Log.h"

namespace {

/// The lists that come by the common rank answer.
struct CommonList {
    ERankType type;
    // A pointer to the member, so that updateCommRankData can fill whichever list the type
    // selects.
    Value qyRankHandler::* list;
    // Empty for a list without a tab: it is stored, but no refresh time is noted.
    std::optional<ERankTab> tab;
};
constexpr CommonList kCommonLists[] = {
    {ERankType::FV, &qyRankHandler::FVRankData, ERankTab::FV},
    {ERankType::Bgz, &qyRankHandler::BgzRankData, ERankTab::Bgz},
    {ERankType::PataLevel, &qyRankHandler::PataRankData, ERankTab::Pata},
    {ERankType::Level, &qyRankHandler::LevelRankData, ERankTab::Level},
    {ERankType::GameLevel, &qyRankHandler::GameLevelRankData, ERankTab::GameLevel},
    {ERankType::HeroSoul, &qyRankHandler::HeroSoulRankData, {}},
};

bool isSensible(const Value& told, std::string_view name) {
    if (!told.isTable()) platform::logWarning("warning: invalid {}", name);
    return told.isTable();
}

}  // namespace

const Value& qyRankHandler::getArenaRankData(int rank) const { return ArenaRankList.entryWith("Rank", rank); }

void qyRankHandler::updateArenaRankData(const Value& list) {
    if (!isSensible(list, "rankList")) return;
    ArenaRankList = list;
    lastRefreshTime[ERankTab::Arena] = serverNow();
}

void qyRankHandler::countWorship(const ToldId& playerId) {
    // Corrects the list already held, so a LikeCount of 4 shows as 5 without a new answer. A
    // player who isn't listed changes nothing, and the refresh time stays.
    for (Value& entry : ArenaRankList.changeItems()) {
        if (entry["PlayerId"] == playerId) entry.set("LikeCount", entry["LikeCount"].integer() + 1);
    }
}

void qyRankHandler::updateArenaFormationData(const Value& info) {
    if (!isSensible(info, "formationInfo")) return;
    ArenaFormationInfo = readAs<PlayerLineUp>(info);
    // Sent after the line-up is stored, so that listeners find the new one.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_AreanWorshipFormationAck);
}

void qyRankHandler::updateLegionRankData(const Value& data) {
    if (!isSensible(data, "rankData")) return;
    LegionRankData = data;
    lastRefreshTime[ERankTab::Legion] = serverNow();
}

void qyRankHandler::updateHeroRankData(const Value& data) {
    if (!isSensible(data, "rankData")) return;
    HeroRankData = data;
    lastRefreshTime[ERankTab::HeroBestFV] = serverNow();
}

void qyRankHandler::updateCommRankData(const Value& data, ERankType type) {
    if (!isSensible(data, "commRankData")) return;
    // A type that isn't in kCommonLists is dropped without a log entry. A Level answer, for
    // example, goes to LevelRankData and stamps ERankTab::Level.
    if (const auto* kept = std::ranges::find(kCommonLists, type, &CommonList::type);
        kept != std::end(kCommonLists)) {
        this->*kept->list = data;
        if (kept->tab) lastRefreshTime[*kept->tab] = serverNow();
    }
}
