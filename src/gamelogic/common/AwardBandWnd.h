#pragma once
#include "gamebase/window/qyBaseWnd.h"

/// A band of up to five awards that appear, rise, fade and close by themselves.
class AwardBandWnd : public qyBaseWnd {
public:
    AwardBandWnd();

protected:
    /// `fill` shows the awards in the row "awards" when they appear.
    void appear(std::function<void()> fill);

private:
    void build() override;
    void onFrame(double seconds) override;

    Vec2 place_;
};
