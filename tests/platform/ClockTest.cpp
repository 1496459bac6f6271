/*
 * Holds the clock against a real sleep and against calendar time, then replaces it by manual
 * clocks that nest.
 */
#include <gtest/gtest.h>

#include <thread>

#include "platform/Clock.h"

TEST(Clock, RunsInSecondsFromCalendarTime) {
    const double before = os_timenow();
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    const double slept = os_timenow() - before;
    EXPECT_GT(slept, 0.019);
    EXPECT_LT(slept, 5) << "a busy machine may oversleep, but not a thousandfold";
    EXPECT_NEAR(before, static_cast<double>(std::time(nullptr)), 5);
}

TEST(Clock, StandsStillWhileReplaced) {
    {
        platform::ManualClock clock(100);
        EXPECT_EQ(os_timenow(), 100);
        {
            platform::ManualClock inner(5);
            EXPECT_EQ(os_timenow(), 5);
        }
        // The inner clock is gone by now, so the outer one counts on from its own 100.
        clock.advance(0.25);
        EXPECT_EQ(os_timenow(), 100.25);
    }
    // With no replacement left, the seconds since 1970 are back, far above both manual times.
    EXPECT_GT(os_timenow(), 1e9);
}
