#pragma once
#include <string>

/// The server's clock. Every countdown, expiry and daily mark follows it, not the device's.
class qyTimeHandler {
public:
    /// Starts from the time that came with the game login. From then on dates are told in the server's zone.
    qyTimeHandler();

    /// Seconds since 1970.
    void setServerTime(double serverTime);
    double getServerTime() const;
    /// The server zone's seconds ahead of UTC.
    double getTimeZoneDelt() const;
    /// What the clocks show there, "19:05:00".
    std::string getTimeOfDay() const;
    bool isNight() const;

    /// What is left of the server's day, "11:59:59".
    std::string getDayLeftTime() const;
    /// The same until the day's refresh in the morning, and until the arena's.
    std::string getRefreshLeftTime() const;
    std::string getArenaRefreshLeftTime() const;

private:
    /// Until clocks there next show a time of day, in seconds since midnight.
    std::string timeUntil(std::int64_t timeOfDay) const;

    double serverTime_ = 0;
    double deviceTime_ = 0;
};
