#include "base/text/TimeText.h"
#include "base/util/Durations.h"
#include "base/util/qyGameCore.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "tables/activity/qySevenDaysLevelTable.h"
#include "tables/activity/qySevenDaysTaskTable.h"

// The seven days: what waits for the player behind each of their tabs.
namespace {

constexpr int kTaskDays = 6;

std::string reminderKey(int index) {
    return fmt::format("{}_GmSevenDaysScore_{}", qyUtil::SprintfYYYYMM(serverNow()), index);
}

std::string rowKey(const Value& actId, int row) { return fmt::format("{}_JiZi_{}", actId.text(), row); }

/// Until the player says no.
bool isReminded(const std::string& key) {
    const std::string& kept = qyGameCore::Instance().getConfigValue(key);
    return kept.empty() || kept == "1";
}

void setReminded(const std::string& key, bool reminded) {
    qyGameCore::Instance().setConfigValue(key, reminded ? "1" : "0");
}

}  // namespace

int qyGmActivityHandler::getSevenDaysToday() const {
    const Value& event = getSevenDaysInfo();
    if (!event.isTable()) return 1;
    const double elapsed = serverNow() - event["GmBaseInfo"]["ActStartTm"].number();
    return static_cast<int>(std::min<double>(std::ceil(elapsed / kDay), kTaskDays));
}

bool qyGmActivityHandler::hasTaskGiftByDay(int day) const {
    const Value& event = getSevenDaysInfo();
    return event.isTable() && day <= getSevenDaysToday() &&
           anyRow(event["TaskList"], [day](const Value& task) {
               const auto* design = g_SevenDaysTaskTable.getRecord(task["TaskId"].integer());
               return isWaiting(task["State"]) && design && design->day == day;
           });
}

bool qyGmActivityHandler::hasTaskGift() const {
    for (int day = 1; day <= kTaskDays; ++day)
        if (hasTaskGiftByDay(day)) return true;
    return false;
}

bool qyGmActivityHandler::hasLevelGift() const {
    const Value& event = getSevenDaysInfo();
    const int reached = std::min(g_SevenDaysLevelTable.maxLevel(), event["Level"].integer());
    const auto isWaitingForAll = [&](const qySevenDaysLevelRecord& level) {
        return level.level > event["LowAwardLevel"].integer() && level.level <= reached &&
               !level.awardLow.empty();
    };
    return std::ranges::any_of(g_SevenDaysLevelTable.records(), isWaitingForAll) ||
           (equals(event["ActiveState"], 1) && event["HighAwardLevel"].integer() < reached);
}

bool qyGmActivityHandler::hasScoreExchangeGiftByIndex(int index) const {
    const Value& event = getSevenDaysInfo();
    if (!event["ActiveState"].truth() || event["Level"].integer() < g_SevenDaysLevelTable.maxLevel())
        return false;
    const double points = event["TotalScore"].number() - event["ExchangeScore"].number();
    const Value& offer = event["ScoreExchangeList"].entryWith("Index", index);
    return offer.isTable() && isScoreReminded(index) && points >= offer["ScoreCost"].number() &&
           isBelowLimit(offer["ExchangeCount"], offer["LimitCount"]);
}

bool qyGmActivityHandler::hasScoreExchangeGift() const {
    return anyRow(getSevenDaysInfo()["ScoreExchangeList"], [this](const Value& offer) {
        return hasScoreExchangeGiftByIndex(offer["Index"].integer());
    });
}

bool qyGmActivityHandler::hasSevenDaysGift() const {
    return hasTaskGift() || hasLevelGift() || hasScoreExchangeGift();
}

bool qyGmActivityHandler::isScoreReminded(int index) const { return isReminded(reminderKey(index)); }
void qyGmActivityHandler::setScoreReminded(int index, bool reminded) const {
    setReminded(reminderKey(index), reminded);
}

bool qyGmActivityHandler::isRowReminded(const Value& actId, int row) {
    return isReminded(rowKey(actId, row));
}
void qyGmActivityHandler::setRowReminded(const Value& actId, int row, bool reminded) {
    setReminded(rowKey(actId, row), reminded);
}
