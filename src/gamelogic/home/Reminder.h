#pragma once
#include <functional>

/// Asks the server again for a record whose time has run out: unseen by the player, and ever more seldom for
/// as long as the record stays as it is.
class Reminder {
public:
    explicit Reminder(std::function<void()> request) : request_(std::move(request)) {}
    /// Once a second.
    void update(bool isOutOfDate);

private:
    static constexpr double kFirstPause = 3, kLongestPause = 300;

    std::function<void()> request_;
    double pause_ = kFirstPause;
    double due_ = 0;
};
