#pragma once

/// The daily tasks with their chests for the day and the week.
class qyDailyHandler {
public:
    /// Whether a task's award or a chest waits to be taken.
    bool hasFinishDaily() const;
};
