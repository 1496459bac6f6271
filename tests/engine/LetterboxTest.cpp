/*
 * Checks that a frame of 1480 by 720 keeps its shape in other windows, with y running up in the
 * frame and down in the window.
 */
#include <gtest/gtest.h>

#include "engine/Letterbox.h"

namespace {
using namespace engine;

TEST(Letterbox, PutsTheFramesCornersBetweenTheBars) {
    // A window of 740 by 600 halves the frame to 740 by 360; the 240 left over make two bars of
    // 120.
    const struct {
        Size window;
        Vec2 lowerLeft, upperRight;
    } cases[] = {{{1480, 720}, {0, 720}, {1480, 0}},
                 {{740, 600}, {0, 480}, {740, 120}},
                 {{3200, 1440}, {120, 1440}, {3080, 0}}};
    for (const auto& [window, lowerLeft, upperRight] : cases) {
        const Letterbox box({1480, 720}, window);
        EXPECT_EQ(box.toFrame(lowerLeft), (Vec2{0, 0})) << window.width;
        EXPECT_EQ(box.toWindow({1480, 720}), upperRight) << window.width;
    }
}

}  // namespace
