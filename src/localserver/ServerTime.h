#pragma once
#include <chrono>

/// Seconds since 1970.
inline std::int64_t serverTime() {
    return std::chrono::duration_cast<std::chrono::seconds>(
               std::chrono::system_clock::now().time_since_epoch())
        .count();
}
