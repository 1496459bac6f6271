#pragma once

/// The game's time as every part of one frame sees it. The main loop moves it on; real seconds.
struct FrameClock {
    double time = 0;
    double frameSeconds = 0;
    /// True in the first frame of every second: what is slow or asks the server happens only then.
    bool isOneSecondPassed = false;
    /// A moment at which a second began on the server. Counted from there, countdowns to its moments skip
    /// none.
    double secondsFrom = 0;
    /// Windows skip this frame: the game is in the background, or just back from there.
    bool windowsRest = false;

    void advance(double seconds);
};

extern FrameClock g_FrameClock;
