/*
 * Gives the time in seconds and days, from the system's clock or from a manual one that stands in
 * for it. Days are derived from `serverTime`, so a manual clock moves them too.
 */
#include "localserver/ServerTime.h"

#include <chrono>
#include <utility>

#include "localserver/Calendar.h"

namespace {

const ManualServerClock* manualClock = nullptr;

}  // namespace

std::int64_t serverTime() {
    using namespace std::chrono;
    if (manualClock) return manualClock->now;
    return duration_cast<seconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t serverDay() { return kCalendar.dayOf(serverTime()); }

// Remembers the clock that it replaces, so they can be nested; they must end in the reverse order.
ManualServerClock::ManualServerClock(std::int64_t start)
    : now(start), replaced_(std::exchange(manualClock, this)) {}

ManualServerClock::~ManualServerClock() { manualClock = replaced_; }
