#pragma once
#include <span>

/// Something that a season's window leads to, and lights up for.
struct SeasonFeature {
    const char* link;
    bool (*hasNews)();
};

/// The monthly season and its tasks.
class qySeasonHandler {
public:
    static std::span<const SeasonFeature> features();

    /// The award for so many points was taken.
    bool isTaskTargetGetted(int score) const;
    bool hasTaskNotify() const;
    /// An award of the season waits, or one of the things to do that its window leads to.
    bool hasRedPoint() const;
};
