#pragma once
#include "gamebase/window/qyBaseWnd.h"

/// A band of up to five awards that appear, rise, fade and close by themselves. It is too large for the place
/// of messages, so it makes way for the next touch, which does what it is meant for all the same.
class AwardBandWnd : public qyBaseWnd {
public:
    AwardBandWnd();

protected:
    /// `fill` shows the awards in the row "awards" when they appear.
    void appear(std::function<void()> fill);

private:
    void build() override;
    void onFrame(double seconds) override;
    void leave(double seconds);

    Vec2 place_;
    bool canLeave_ = false;
};
