#pragma once
#include <cstdint>

/// The contest's calendar: a season lasts a week, and ends with two days of racing up the ladder.
struct Season {
    /// Counted from 1; 0 before the first one begins.
    int number = 0;
    std::int64_t start = 0;
    std::int64_t end = 0;
    bool isLadderRace = false;

    bool isOpen() const { return number > 0; }
};

Season presentSeason();
