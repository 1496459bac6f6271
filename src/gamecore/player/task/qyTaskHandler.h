#pragma once

/// The main tasks, the achievements of the task window.
class qyTaskHandler {
public:
    /// Whether the award of one waits to be taken.
    bool hasFinishTask() const;
};
