#pragma once
#include <cmath>
#include <cstdint>
#include <functional>
#include <optional>
#include <string_view>

#include "engine/Geometry.h"

namespace engine {

enum class TouchPhase { Began, Moved, Ended, Cancelled };

/// Tells the fingers on the glass apart.
using FingerId = std::int64_t;
inline constexpr FingerId kMouse = -1;

struct Touch {
    TouchPhase phase = TouchPhase::Began;
    Vec2 position;  ///< world
    Vec2 start;
    Vec2 previous;
    /// A second finger, while there is one: maps zoom by it, and nothing else happens meanwhile.
    std::optional<Vec2> second;
};

/// Answers at "began" whether it claims the touch; the answer to the other phases is ignored.
using TouchHandler = std::function<bool(const Touch&)>;

struct TouchOptions {
    /// Handlers below 0 are asked before the tree is, lowest first; everybody else by drawing order.
    int priority = 0;
    /// Whether a claimed touch ends here or is also offered to what lies below (a list under its buttons).
    bool swallow = true;
    /// Asked anywhere on the screen instead of only inside the node.
    bool everywhere = false;
    /// Also offered what a node inside this one claimed and swallowed: a list scrolls under its buttons.
    bool followsInner = false;
};

/// A finger that moved further than this on the screen drags, and no longer taps. However small a picture is
/// drawn, it asks for no steadier hand.
inline constexpr float MOVE_TEST_DELTA = 20;
inline bool isDrag(Vec2 wayOnScreen) { return std::hypot(wayOnScreen.x, wayOnScreen.y) > MOVE_TEST_DELTA; }

/// Keeps the whole application dead to touches while it lives. Locks count and end by themselves after a
/// while, so that a lost owner can't leave the player stuck.
class TouchLock {
public:
    explicit TouchLock(std::string_view owner, double longestSeconds = 6);
    ~TouchLock();
    TouchLock(TouchLock&&) noexcept;
    TouchLock& operator=(TouchLock&&) noexcept;

private:
    int id_ = 0;
};

}  // namespace engine
