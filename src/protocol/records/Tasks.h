#pragma once
#include "base/data/Described.h"
#include "tables/common/ClaimState.h"
#include "tables/task/TaskEnums.h"

/// The next goal of a chain that leads through the game.
struct MainTask {
    static constexpr const char* kToldAs = "MainTask";

    int TaskId = 0;
    EMainTaskType TaskType{};
    ClaimState State{};

    bool operator==(const MainTask&) const = default;
};
BOOST_DESCRIBE_STRUCT(MainTask, (), (TaskId, TaskType, State))

/// The chores of the day, and the chests that their points open on that day and over the week.
struct DailyTask {
    static constexpr const char* kToldAs = "DailyTask";

    struct Chore {
        int TaskType = 0;
        std::int64_t Count = 0;
        ClaimState State{};

        bool operator==(const Chore&) const = default;
    };
    struct Chest {
        /// The points that open it.
        int Active = 0;
        ClaimState State{};

        bool operator==(const Chest&) const = default;
    };
    struct Points {
        int ActiveCount = 0;
        std::vector<Chest> AwardList;

        bool operator==(const Points&) const = default;
    };

    int ActiveCount = 0;
    std::vector<Chore> TaskList;
    std::vector<Chest> AwardList;
    Points WeekTaskInfo;

    bool operator==(const DailyTask&) const = default;
};
BOOST_DESCRIBE_STRUCT(DailyTask::Chore, (), (TaskType, Count, State))
BOOST_DESCRIBE_STRUCT(DailyTask::Chest, (), (Active, State))
BOOST_DESCRIBE_STRUCT(DailyTask::Points, (), (ActiveCount, AwardList))
BOOST_DESCRIBE_STRUCT(DailyTask, (), (ActiveCount, TaskList, AwardList, WeekTaskInfo))

/// The tasks of the month.
struct MonthTask {
    static constexpr const char* kToldAs = "MonthTask";

    struct Task {
        int TaskId = 0;
        std::int64_t Count = 0;
        ClaimState State{};

        bool operator==(const Task&) const = default;
    };
    std::vector<Task> TaskList;
    int Score = 0;
    /// The scores whose awards were taken.
    std::vector<int> ScoreAward;

    bool operator==(const MonthTask&) const = default;
};
BOOST_DESCRIBE_STRUCT(MonthTask::Task, (), (TaskId, Count, State))
BOOST_DESCRIBE_STRUCT(MonthTask, (), (TaskList, Score, ScoreAward))

/// The tasks of some of a new player's first days.
struct NewerTasks {
    struct Task {
        int TaskId = 0;
        std::int64_t Count = 0;
        std::int64_t Target = 0;
        ClaimState State{};

        bool operator==(const Task&) const = default;
    };
    std::int64_t StartTm = 0, EndTm = 0;
    /// Of the player, from 1.
    int Day = 0;
    std::vector<Task> TaskList;
    int ScoreCount = 0;
    /// The scores whose awards were taken, and the days whose offers were bought.
    std::vector<int> ScoreAward, Discount;

    bool operator==(const NewerTasks&) const = default;
};
BOOST_DESCRIBE_STRUCT(NewerTasks::Task, (), (TaskId, Count, Target, State))
BOOST_DESCRIBE_STRUCT(NewerTasks, (), (StartTm, EndTm, Day, TaskList, ScoreCount, ScoreAward, Discount))
