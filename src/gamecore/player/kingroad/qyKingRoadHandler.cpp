#include "gamecore/player/kingroad/qyKingRoadHandler.h"

#include <chrono>

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "base/text/TimeText.h"
#include "base/util/qyGameCore.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "platform/Log.h"
#include "tables/kingroad/KingRoadSettings.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"
#include "tables/kingroad/qyKingRoadWeekTaskTable.h"

namespace {

using namespace std::chrono_literals;

/// From the beginning of a month.
constexpr std::chrono::seconds kOpens = 5h, kCloses = 24 * 24h + 22h;
/// From a season's end this far leads into the next month.
constexpr double kTenDays = 864000;
/// 1970 began on a Thursday: the first week's begin at the servers' 5 o'clock, and how long each is.
constexpr double kFirstMonday = 334800, kWeek = 604800;

/// By the server's calendar: the phone may be in another zone.
double inMonthOf(double time, std::chrono::seconds fromItsBeginning) {
    using namespace std::chrono;
    const seconds zone{Value(g_Self->kTimeHandler->getTimeZoneDelt()).whole()};
    const year_month_day today{floor<days>(sys_seconds{seconds{Value(time).whole()} + zone})};
    const sys_seconds begin = sys_days{today.year() / today.month() / 1};
    return static_cast<double>((begin - zone + fromItsBeginning).time_since_epoch().count());
}

void take(Value& held, const Value& told, std::string_view name, qyGameEvent changed) {
    if (!told.isRecord()) return platform::logWarning("warning: invalid {}", name);
    held = told;
    g_GameEventMgr->sendEvent(changed);
}

std::string reminderKey(int grid) {
    return fmt::format("{}_KingRoadScore_{}", qyUtil::SprintfYYYYMM(serverNow()), grid);
}

}  // namespace

bool qyKingRoadHandler::isKingRoadOpen() const {
    const double now = serverNow();
    return now > inMonthOf(now, kOpens) && now < inMonthOf(now, kCloses);
}

qyKingRoadHandler::Season qyKingRoadHandler::getKingRoadStartTmAndEndTm() const {
    const double now = serverNow(), end = inMonthOf(now, kCloses);
    return {inMonthOf(now > end ? now + kTenDays : now, kOpens), end};
}

int qyKingRoadHandler::getLevelLimit() const { return m_kKingRoadBaseTable["levelLimit"].integer(); }

double qyKingRoadHandler::getKingRoadWeekLeftTime() const {
    const double now = serverNow();
    return std::min(kWeek - std::fmod(now - kFirstMonday, kWeek), getKingRoadStartTmAndEndTm().end - now);
}

// --- what the server told ----------------------------------------------------------------------------------

void qyKingRoadHandler::updateKingRoadInfoData(const Value& info) {
    if (!info.isRecord()) return platform::logWarning("warning: invalid kingRoadInfo");
    updateKingRoadAwardInfo(info["KingRoadAwardInfo"]);
    updateKingRoadWeekTaskInfo(info["KingRoadWeekTaskInfo"]);
    updateKingRoadExchangeInfo(info["KingRoadExchangeInfo"]);
}

void qyKingRoadHandler::updateKingRoadAwardInfo(const Value& info) {
    take(KingRoadAwardInfo, info, "kingRoadAwardInfo", qyGameEvent::Event_UpdateKingRoadAwardInfo);
}

void qyKingRoadHandler::updateKingRoadWeekTaskInfo(const Value& info) {
    take(KingRoadWeekTaskInfo, info, "kingRoadWeekTaskInfo", qyGameEvent::Event_UpdateKingRoadWeekTaskInfo);
}

void qyKingRoadHandler::updateKingRoadExchangeInfo(const Value& info) {
    take(KingRoadExchangeInfo, info, "kingRoadExchangeInfo", qyGameEvent::Event_UpdateKingRoadExchangeInfo);
}

void qyKingRoadHandler::updateKingRoadRankData(const Value& answer) {
    if (!answer.isRecord()) return platform::logWarning("warning: invalid kingRoadRankData");
    KingRoadRankList = answer["RankList"];
    lastRefreshTime = serverNow();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateKingRoadGetRankList);
}

// --- what waits for the player -----------------------------------------------------------------------------

bool qyKingRoadHandler::hasKingRoadGift() const {
    return isKingRoadOpen() && g_Self->getLevel() >= getLevelLimit() &&
           (!firstKingRoad || hasKingRoadLevelGift() || hasKingRoadExchangeGift() || hasKingRoadTaskGift());
}

bool qyKingRoadHandler::hasKingRoadLevelGift() const {
    const Value& road = KingRoadAwardInfo;
    const int reached = std::min(g_KingRoadLevelTable.maxLevel(), road["KingLevel"].integer());
    const bool hasNormal =
        std::ranges::any_of(g_KingRoadLevelTable.records(), [&](const qyKingRoadLevelRecord& level) {
            return level.level > road["NormalAwardLv"].integer() && level.level <= reached &&
                   !level.awardLow.empty();
        });
    return hasNormal || (equals(road["KingState"], 1) && road["KingAwardLv"].integer() < reached);
}

bool qyKingRoadHandler::hasKingRoadTaskGift() const {
    const Value& week = KingRoadWeekTaskInfo;
    return week["TaskCompleteCount"].number() < week["TaskTotalCount"].number() &&
           anyRow(
               week["WeekTaskList"],
               [](const Value& task) {
                   const auto* record = g_KingRoadWeekTaskTable.getRecord(task["TaskId"].integer());
                   return record && task["CompleteCount"].integer() >= record->targetNum;
               });
}

bool qyKingRoadHandler::hasKingRoadExchangeGift() const {
    return std::ranges::any_of(g_KingRoadWeekScoreTable.records(), [this](const auto& exchange) {
        return hasKingRoadExchangeGiftByIndex(exchange.grid);
    });
}

bool qyKingRoadHandler::hasKingRoadExchangeGiftByIndex(int grid) const {
    const Value& made = KingRoadExchangeInfo["ExchangeList"].entryWith("Index", grid);
    const auto* exchange = g_KingRoadWeekScoreTable.getRecord(grid);
    if (made.isNothing() || !exchange) return false;
    const bool isLocked =
        KingRoadAwardInfo.isRecord() && KingRoadAwardInfo["KingLevel"].integer() < exchange->unlockLv;
    return !isLocked && isReminded(grid) && isBelowLimit(made["ExchangeCount"], exchange->numLimit) &&
           KingRoadExchangeInfo["LeftScore"].integer() >= exchange->score;
}

bool qyKingRoadHandler::isReminded(int grid) const {
    const std::string& kept = qyGameCore::Instance().getConfigValue(reminderKey(grid));
    return kept.empty() || kept == "1";
}

void qyKingRoadHandler::setReminded(int grid, bool reminded) const {
    qyGameCore::Instance().setConfigValue(reminderKey(grid), reminded ? "1" : "0");
}
