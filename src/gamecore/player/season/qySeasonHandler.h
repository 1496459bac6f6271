#pragma once

/// The monthly season and its tasks.
class qySeasonHandler {
public:
    bool hasTaskNotify() const;
    /// An award of the season waits, or one of the things to do that its window leads to.
    bool hasRedPoint() const;
};
