#pragma once
#include <algorithm>
#include <cmath>

#include "engine/Geometry.h"

namespace engine {

/// A frame in the middle of a window of any shape, as large as fits. The window's points count from its upper
/// left corner, the frame's from its lower left.
struct Letterbox {
    Letterbox(Size frameSize, Size windowSize)
        : frame(frameSize),
          window(windowSize),
          scale(std::min(window.width / frame.width, window.height / frame.height)),
          bars{std::round((window.width - frame.width * scale) / 2),
               std::round((window.height - frame.height * scale) / 2)} {}

    Vec2 toFrame(Vec2 point) const {
        return {(point.x - bars.x) / scale, frame.height - (point.y - bars.y) / scale};
    }
    Vec2 toWindow(Vec2 point) const {
        return {bars.x + point.x * scale, bars.y + (frame.height - point.y) * scale};
    }

    Size frame;
    Size window;
    float scale;
    /// The width of the left bar and the height of the upper one, whole so that texts stay sharp.
    Vec2 bars;
};

}  // namespace engine
