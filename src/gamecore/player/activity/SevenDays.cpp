/*
 * Tells whether something waits for the player in the seven days: a task's award, a level's award
 * or an offer that the points can pay. The checks read getSevenDaysInfo at each call and find no
 * gift when there is no event. The player's answers to reminders lie in the configuration, under
 * keys built here, also for the rows of other activities.
 */
#include "base/data/entryWith.h"
#include "base/text/TimeText.h"
#include "base/util/Durations.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/serverNow.h"
#include "tables/activity/qySevenDaysTaskTable.h"

// The seven days: what waits for the player behind each of their tabs.
namespace {

constexpr int kTaskDays = 6;

std::string reminderKey(int index) {
    // The month of the server's time is in the key, so a no to an offer holds for that month only.
    return ofRole(fmt::format("{}_GmSevenDaysScore_{}", qyUtil::SprintfYYYYMM(serverNow()), index));
}

std::string rowKey(const Value& actId, int row) {
    return ofRole(fmt::format("{}_JiZi_{}", actId.text(), row));
}

/// Until the player says no.
bool isReminded(const std::string& key) {
    const std::string& kept = qyGameCore::Instance().getConfigValue(key);
    // An empty value, as before any answer, counts as yes.
    return kept.empty() || kept == "1";
}

void setReminded(const std::string& key, bool reminded) {
    qyGameCore::Instance().setConfigValue(key, reminded ? "1" : "0");
}

}  // namespace

int qyGmActivityHandler::getSevenDaysToday() const {
    const auto event = getSevenDaysInfo();
    return event ? event->today(static_cast<std::int64_t>(serverNow())) : 1;
}

bool qyGmActivityHandler::hasTaskGiftByDay(int day) const {
    const auto event = getSevenDaysInfo();
    // Tasks of days to come don't count, even when their award is waiting.
    return event && day <= getSevenDaysToday() &&
           std::ranges::any_of(event->TaskList, [day](const SevenDays::Task& task) {
               const auto* design = g_SevenDaysTaskTable.getRecord(task.TaskId);
               return task.State == ClaimState::Waiting && design && design->day == day;
           });
}

bool qyGmActivityHandler::hasTaskGift() const {
    for (int day = 1; day <= kTaskDays; ++day)
        if (hasTaskGiftByDay(day)) return true;
    return false;
}

bool qyGmActivityHandler::hasLevelGift() const {
    const auto event = getSevenDaysInfo();
    if (!event) return false;
    // Capped by the table, else a bought event would stay lit at its end: with 30 levels, Level 33
    // and HighAwardLevel 30, 30 < 33 would hold, while 30 < 30 doesn't.
    const int reached = std::min(g_SevenDaysLevelTable.maxLevel(), event->Level);
    const auto isWaitingForAll = [&](const qySevenDaysLevelRecord& level) {
        // Levels without a low award are skipped, since they would light the tab with nothing to
        // take.
        return level.level > event->LowAwardLevel && level.level <= reached && !level.awardLow.empty();
    };
    return std::ranges::any_of(g_SevenDaysLevelTable.records(), isWaitingForAll) ||
           (event->isBought() && event->HighAwardLevel < reached);
}

bool qyGmActivityHandler::hasScoreExchangeGiftByIndex(int index) const {
    const auto event = getSevenDaysInfo();
    const auto* offer =
        event ? entryWith(event->ScoreExchangeList, &SevenDays::Offer::Index, index) : nullptr;
    // The offer is null whenever the event is, so it must be tested first. Points equal to the
    // cost are enough.
    return offer && event->canExchange() && isScoreReminded(index) && event->points() >= offer->ScoreCost &&
           offer->isLeft();
}

bool qyGmActivityHandler::hasScoreExchangeGift() const {
    const auto event = getSevenDaysInfo();
    return event && std::ranges::any_of(event->ScoreExchangeList, [this](const SevenDays::Offer& offer) {
               return hasScoreExchangeGiftByIndex(offer.Index);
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
