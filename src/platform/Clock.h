#pragma once

/// Real time in seconds with a fraction, for measuring intervals. It never jumps, goes on while the device
/// sleeps and knows nothing of the battle speed.
double os_timenow();

namespace platform {

/// Stands in for the device's clock while it lives, and only moves when told to.
class ManualClock {
public:
    explicit ManualClock(double start = 1000);
    ~ManualClock();
    ManualClock(const ManualClock&) = delete;
    ManualClock& operator=(const ManualClock&) = delete;

    double now() const { return now_; }
    void advance(double seconds) { now_ += seconds; }

private:
    double now_;
    const ManualClock* replaced_;
};

}  // namespace platform
