#pragma once
#include "battle/Battle.h"

/// Turns a screen's uneven frames into even ticks. A faster battle has more of them in a frame, and is the
/// same battle. Whoever watches may pause it at any event; the tick that told of it is still played out.
class BattlePump {
public:
    explicit BattlePump(Battle& battle) : battle_(battle) {}

    double speed = COMBAT_SPEED_10;
    bool paused = false;

    void frame(double seconds) {
        constexpr double kTick = toSeconds(kBattleTick);
        if (paused) return;
        for (due_ += seconds * speed; due_ >= kTick && !paused && !battle_.isFinished(); due_ -= kTick)
            battle_.advance();
    }

private:
    Battle& battle_;
    double due_ = 0;
};
