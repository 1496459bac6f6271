#pragma once
#include "base/data/readIfTold.h"
#include "gamecore/GameData.h"
#include "protocol/records/Tasks.h"

class qyNewerTaskTable;
class qyNewerTargetAwardTable;

/// One of the two events for newcomers: seven days of tasks, whose points bring awards too. Both are told and
/// drawn alike.
class NewerEvent {
public:
    static constexpr int kDays = 7;

    /// `record` is its member of the game data; `daysBefore` are the player's days before its first.
    NewerEvent(const char* record, const qyNewerTaskTable& tasks, const qyNewerTargetAwardTable& targets,
               int daysBefore)
        : tasks(tasks), targets(targets), daysBefore(daysBefore), record_(record) {}

    bool isTold() const;
    std::vector<NewerTasks::Task> tasksTold() const { return read(&NewerTasks::TaskList); }
    bool isOpen() const;
    /// Seconds; below 0 once it is over.
    double leftTime() const;
    /// The last of its days that has begun; above 7 when all are over.
    int today() const { return read(&NewerTasks::Day) - daysBefore; }
    int score() const { return read(&NewerTasks::ScoreCount); }

    bool isTargetTaken(int score) const {
        return std::ranges::count(read(&NewerTasks::ScoreAward), score) > 0;
    }
    /// The offer of a day; only the first event has them.
    bool isOfferBought(int day) const { return std::ranges::count(read(&NewerTasks::Discount), day) > 0; }
    /// A task waits to be paid: on a day that has begun, on a tab of it; 0 stands for any.
    bool hasTaskGift(int day = 0, int showtype = 0) const;
    /// What a day brings who comes back on it.
    bool hasLoginGift(int day) const;
    bool hasScoreGift() const;
    /// Any of them, or the event hasn't been looked at.
    bool hasGift() const { return !isSeen || hasTaskGift() || hasScoreGift(); }

    /// Since the login.
    bool isSeen = false;

    const qyNewerTaskTable& tasks;
    const qyNewerTargetAwardTable& targets;
    const int daysBefore;

private:
    template <class Member>
    Member read(Member NewerTasks::* member) const {
        return readMember(g_GameData[record_], member);
    }

    const char* record_;
};
