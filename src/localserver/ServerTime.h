#pragma once
#include <cstdint>

constexpr std::int64_t kSecondsADay = 24 * 3600;
/// The server's hours ahead of UTC.
constexpr int kServerTimeZone = 8;

/// Seconds since 1970.
std::int64_t serverTime();
/// Days since 1970; the next begins at the server's midnight.
std::int64_t serverDay();

/// Noon of a Tuesday in mid-season. Tests begin here, so that neither the hour nor the day on which they
/// run has a say.
constexpr std::int64_t kOrdinaryNoon = 1'798'516'800;

/// Stands in for the server's clock while it lives: a test sets `now` to reach another hour or day.
class ManualServerClock {
public:
    ManualServerClock() : ManualServerClock(serverTime()) {}
    explicit ManualServerClock(std::int64_t start);
    ~ManualServerClock();
    ManualServerClock(const ManualServerClock&) = delete;

    std::int64_t now;

private:
    const ManualServerClock* replaced_;
};
