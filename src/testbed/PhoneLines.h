#pragma once
#include "testbed/DirectLines.h"

/// What phones have in lifts and trains.
struct PhoneLine {
    std::string_view name;
    LineQuality quality;
};

inline const PhoneLine kPhoneLines[] = {
    {"late", {.delay = 0.3, .lateShare = 0.05, .lateSeconds = 4}},
    {"cut", {.delay = 0.3, .secondsBetweenCuts = 60}},
};
