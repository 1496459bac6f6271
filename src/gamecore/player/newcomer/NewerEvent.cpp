/*
 * Works out from the told record and the task tables whether a newcomer event is open and which of
 * its gifts wait. Callers count days from the event's first, the tables from the player's first;
 * daysBefore converts between them.
 */
#include "gamecore/player/newcomer/NewerEvent.h"

#include "gamecore/player/serverNow.h"
#include "tables/newcomer/qyNewerTargetAwardTable.h"
#include "tables/newcomer/qyNewerTaskTable.h"

bool NewerEvent::isTold() const { return g_GameData[record_].isTable(); }

// An event that wasn't told has 0 seconds left and so counts as closed.
bool NewerEvent::isOpen() const { return secondsUntil(read(&NewerTasks::StartTm)) <= 0 && leftTime() > 0; }

double NewerEvent::leftTime() const { return isTold() ? secondsUntil(read(&NewerTasks::EndTm)) : 0; }

bool NewerEvent::hasTaskGift(int day, int showtype) const {
    const int last = daysBefore + today();
    return std::ranges::any_of(tasksTold(), [&](const NewerTasks::Task& entry) {
        const qyNewerTaskRecord* task = tasks.getRecord(entry.TaskId);
        // With daysBefore 8, day 2 means table day 10. Tasks of days yet to begin don't count,
        // even when they wait.
        return task && entry.State == ClaimState::Waiting && task->day <= last &&
               (day == 0 || task->day == daysBefore + day) && (showtype == 0 || task->showtype == showtype);
    });
}

bool NewerEvent::hasLoginGift(int day) const {
    return std::ranges::any_of(tasksTold(), [&](const NewerTasks::Task& entry) {
        const qyNewerTaskRecord* task = tasks.getRecord(entry.TaskId);
        return task && entry.State == ClaimState::Waiting && task->day == daysBefore + day &&
               day <= today() && task->is("Player", "Login");
    });
}

bool NewerEvent::hasScoreGift() const {
    return std::ranges::any_of(targets.records(), [this](const qyNewerTargetAwardRecord& target) {
        // The id of a target is also the score it takes.
        return target.id <= score() && !isTargetTaken(target.id);
    });
}
