#pragma once
#include "engine/Progress.h"

/// A bar that is told its value in every frame, and glides to it when it is a new one.
class GlidingBar {
public:
    explicit GlidingBar(engine::Progress& bar) : bar_(bar) { jumpTo(0); }

    void glideTo(double percent) {
        if (percent == goal_) return;
        goal_ = percent;
        bar_.stopActions();
        bar_.run(bar_.change(kSeconds, bar_.percent(), percent));
    }
    void jumpTo(double percent) {
        goal_ = percent;
        bar_.stopActions();
        bar_.setPercent(percent);
    }

private:
    static constexpr double kSeconds = 0.35;
    engine::Progress& bar_;
    double goal_ = 0;
};
