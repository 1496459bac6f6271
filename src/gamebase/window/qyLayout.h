#pragma once
#include "engine/Geometry.h"

namespace engine {
class Node;
}

/// How the design of 1480 by 720 points fits the device's frame: scaled as a whole, by the height, or by the
/// width on frames narrower than 1.775:1 (the 4:3 mode).
class qyLayout {
public:
    static constexpr float DESIGN_WIDTH = 1480;
    static constexpr float DESIGN_HEIGHT = 720;

    explicit qyLayout(engine::Size frame);

    bool isWHRatio4_3() const { return FRAME_WIDTH / FRAME_HEIGHT < 1.775F; }
    bool isWiderThanDesign() const { return FRAME_WIDTH / FRAME_HEIGHT > 2.05F; }
    /// The height of the empty band above and below a full-screen layout; 0 outside the 4:3 mode.
    float fullScreenWndOffsetY() const;
    /// The width of the empty band at each side; negative where the layout is wider than the frame.
    float fullScreenWndOffsetX() const;
    /// The frame without the bands above and below.
    engine::Size getScreenSize() const { return {FRAME_WIDTH, FRAME_HEIGHT - 2 * fullScreenWndOffsetY()}; }
    /// The part of the design that the frame shows: on some frames strips at both sides lie outside.
    engine::Rect seenDesign() const;
    /// Scales a design-size root and centres it in the frame.
    void fit(engine::Node& root) const;

    const float FRAME_WIDTH;
    const float FRAME_HEIGHT;
    /// One scale for both axes.
    const float SCALE;
};

/// The metrics of the present frame size.
const qyLayout& screenLayout();

/// Black bars over the empty bands around the fitted layout; touches that begin on them reach nothing below.
void addScreenBorders(engine::Node& scene);
