#pragma once

class Value;

/// The daily tasks with their chests for the day and the week.
class qyDailyHandler {
public:
    /// Takes what the server tells of the day. Anything but a record changes nothing.
    void updateDailyTask(const Value& daily);
    /// Whether a task's award or a chest waits to be taken.
    bool hasFinishDaily() const;
};
