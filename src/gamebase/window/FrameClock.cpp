#include "gamebase/window/FrameClock.h"

FrameClock g_FrameClock;

void FrameClock::advance(double seconds) {
    time += seconds;
    frameSeconds = seconds;
    windowsRest = false;
    sinceSecond_ += seconds;
    isOneSecondPassed = sinceSecond_ >= 1;
    if (isOneSecondPassed) sinceSecond_ = 0;
}
