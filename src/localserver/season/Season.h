#pragma once
#include <cstdint>

/// A month of the server's calendar.
struct Month {
    /// Months since the year 0.
    int number = 0;
    /// Its first second, and the one after its last.
    std::int64_t begin = 0;
    std::int64_t end = 0;
};
Month monthAt(std::int64_t time);
