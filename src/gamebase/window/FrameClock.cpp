/*
 * Moves the time on and notices when it crosses a whole second counted from secondsFrom, as from
 * 4.98 to 5.01.
 */
#include "gamebase/window/FrameClock.h"

FrameClock g_FrameClock;

void FrameClock::advance(double seconds) {
    const double before = std::exchange(time, time + seconds);
    frameSeconds = seconds;
    windowsRest = false;
    isOneSecondPassed = std::floor(time - secondsFrom) > std::floor(before - secondsFrom);
}
