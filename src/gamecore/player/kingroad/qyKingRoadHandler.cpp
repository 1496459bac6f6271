#include "gamecore/player/kingroad/qyKingRoadHandler.h"

#include "base/data/entryWith.h"
#include "base/event/qyGameEventMgr.h"
#include "base/text/TimeText.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/kingroad/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "platform/Log.h"
#include "protocol/Calendar.h"
#include "tables/kingroad/KingRoadSettings.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"
#include "tables/kingroad/qyKingRoadWeekTaskTable.h"

namespace {

/// By the server's calendar.
double inMonthOf(double time, std::int64_t fromItsBeginning) {
    return static_cast<double>(serverCalendar().monthOf(Value(time).whole()).begin + fromItsBeginning);
}

template <class Record>
void take(std::optional<Record>& held, const Value& told, std::string_view name, GameEvent changed) {
    if (!told.isRecord()) return platform::logWarning("warning: invalid {}", name);
    held = readAs<Record>(told);
    g_GameEventMgr->sendEvent(changed);
}

std::string reminderKey(int grid) {
    return ofRole(fmt::format("{}_KingRoadScore_{}", qyUtil::SprintfYYYYMM(serverNow()), grid));
}

}  // namespace

bool qyKingRoadHandler::isKingRoadOpen() const {
    const double now = serverNow();
    return now > inMonthOf(now, kKingRoadOpens) && now < inMonthOf(now, kKingRoadCloses);
}

qyKingRoadHandler::Season qyKingRoadHandler::getKingRoadStartTmAndEndTm() const {
    const double now = serverNow(), end = inMonthOf(now, kKingRoadCloses);
    // Ten days from a season's end lead into the next month.
    return {inMonthOf(now > end ? now + 10 * kDay : now, kKingRoadOpens), end};
}

int qyKingRoadHandler::getLevelLimit() const { return m_kKingRoadBaseTable.levelLimit; }

double qyKingRoadHandler::getKingRoadWeekLeftTime() const {
    const double now = serverNow();
    const Calendar calendar = serverCalendar();
    const std::int64_t week = calendar.weekOf(Value(now).whole() - kKingRoadOpens);
    const auto nextWeek = static_cast<double>(calendar.startOfWeek(week + 1) + kKingRoadOpens);
    return std::min(nextWeek, getKingRoadStartTmAndEndTm().end) - now;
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
    KingRoadRankList = readAs<std::vector<KingRoadInfo::Ranked>>(answer["RankList"]);
    lastRefreshTime = serverNow();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateKingRoadGetRankList);
}

// --- what waits for the player -----------------------------------------------------------------------------

bool qyKingRoadHandler::hasKingRoadGift() const {
    return isKingRoadOpen() && g_Self->getLevel() >= getLevelLimit() &&
           (!firstKingRoad || hasKingRoadLevelGift() || hasKingRoadExchangeGift() || hasKingRoadTaskGift());
}

bool qyKingRoadHandler::hasKingRoadLevelGift() const {
    if (!KingRoadAwardInfo) return false;
    const KingRoadInfo::Awards& road = *KingRoadAwardInfo;
    const int reached = std::min(g_KingRoadLevelTable.maxLevel(), road.KingLevel);
    const bool hasNormal =
        std::ranges::any_of(g_KingRoadLevelTable.records(), [&](const qyKingRoadLevelRecord& level) {
            return level.level > road.NormalAwardLv && level.level <= reached && !level.awardLow.empty();
        });
    return hasNormal || (road.isBought() && road.KingAwardLv < reached);
}

bool qyKingRoadHandler::hasKingRoadTaskGift() const {
    return KingRoadWeekTaskInfo && !KingRoadWeekTaskInfo->isFull() &&
           std::ranges::any_of(KingRoadWeekTaskInfo->WeekTaskList, [](const KingRoadInfo::Task& task) {
               const auto* record = g_KingRoadWeekTaskTable.getRecord(task.TaskId);
               return record && task.CompleteCount >= record->targetNum;
           });
}

bool qyKingRoadHandler::hasKingRoadExchangeGift() const {
    return std::ranges::any_of(g_KingRoadWeekScoreTable.records(), [this](const auto& exchange) {
        return hasKingRoadExchangeGiftByIndex(exchange.grid);
    });
}

bool qyKingRoadHandler::hasKingRoadExchangeGiftByIndex(int grid) const {
    const auto* exchange = g_KingRoadWeekScoreTable.getRecord(grid);
    if (!exchange || !KingRoadExchangeInfo) return false;
    const auto* made = entryWith(KingRoadExchangeInfo->ExchangeList, &KingRoadInfo::Exchange::Index, grid);
    const bool isLocked = KingRoadAwardInfo && level() < exchange->unlockLv;
    return made && !isLocked && isReminded(grid) &&
           (exchange->numLimit == 0 || made->ExchangeCount < exchange->numLimit) &&
           KingRoadExchangeInfo->LeftScore >= exchange->score;
}

bool qyKingRoadHandler::isReminded(int grid) const {
    const std::string& kept = qyGameCore::Instance().getConfigValue(reminderKey(grid));
    return kept.empty() || kept == "1";
}

void qyKingRoadHandler::setReminded(int grid, bool reminded) const {
    qyGameCore::Instance().setConfigValue(reminderKey(grid), reminded ? "1" : "0");
}
