#pragma once
#include <optional>
#include <string_view>

#include "engine/Geometry.h"

namespace engine::layout {

/// A place or length along one axis: "120", "50%", "100%-40", "left+20", "center", "top-8".
struct Measure {
    /// Counted from the parent's corner; otherwise from the inside of the parent, which words and percents
    /// speak of.
    bool absolute = true;
    float part = 0;  ///< of the parent's inside
    float points = 0;
    /// Which part of the control itself stands there, when a word said so: its left edge is 0.
    std::optional<float> edge = {};

    float length(float room) const { return part * room + points; }
    float position(float insideFrom, float room) const { return (absolute ? 0 : insideFrom) + length(room); }
};

inline constexpr Measure kMiddle{.absolute = false, .part = 0.5f, .edge = 0.5f};

std::optional<Measure> readLength(std::string_view text);

struct Place {
    Measure x;
    Measure y;
};

/// "x,y", or one word for the middle of a side or of the whole: "center", "top-40".
std::optional<Place> readPlace(std::string_view text);

}  // namespace engine::layout
