#include "platform/Clock.h"

#include <ctime>

namespace platform {
namespace {

const ManualClock* standIn = nullptr;

double read(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

}  // namespace

ManualClock::ManualClock(double start) : now_(start), replaced_(std::exchange(standIn, this)) {}
ManualClock::~ManualClock() { standIn = replaced_; }

}  // namespace platform

double os_timenow() {
    using namespace platform;
    if (standIn) return standIn->now();
    // Counted from the calendar time at the first call, so that two runs never start from the same value.
    static const double bootTime = read(CLOCK_REALTIME) - read(CLOCK_BOOTTIME);
    return bootTime + read(CLOCK_BOOTTIME);
}
