#pragma once

class Value;

/// The main tasks, the achievements of the task window.
class qyTaskHandler {
public:
    /// Takes the tasks that the server tells of. Anything but a list changes nothing.
    void updateMainTask(const Value& tasks);
    /// Whether the award of one waits to be taken.
    bool hasFinishTask() const;
};
