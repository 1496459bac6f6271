#pragma once
#include <utility>

/// Awards gained meanwhile show that many seconds later: the message handlers set it while the success of
/// what brought them is still being played.
inline double g_AwardShowDelayTime = 0;

/// Sets it for as long as it lives.
class AwardsWait {
public:
    explicit AwardsWait(double seconds) : before_(std::exchange(g_AwardShowDelayTime, seconds)) {}
    ~AwardsWait() { g_AwardShowDelayTime = before_; }
    AwardsWait(const AwardsWait&) = delete;

private:
    double before_;
};
