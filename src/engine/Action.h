#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/Geometry.h"

namespace engine {

class Node;
class Action;
using ActionPtr = std::unique_ptr<Action>;
using Steps = std::vector<ActionPtr>;

/// Something that a node does over time. Time left over when a step ends goes into the next one, and steps
/// that take no time run in the same frame.
class Action {
public:
    virtual ~Action() = default;
    /// Begins, also again for repetitions.
    virtual void start(Node& node) = 0;
    /// Advances and answers the time left over once done, or a negative number while it goes on.
    virtual double advance(Node& node, double seconds) = 0;
};

// Timed
ActionPtr wait(double seconds);
ActionPtr fadeIn(double seconds);               ///< always from 0 to 255
ActionPtr fadeOut(double seconds);              ///< from the present value to 0
ActionPtr fadeTo(double seconds, int opacity);  ///< from the present value
ActionPtr moveTo(double seconds, Vec2 position);
ActionPtr moveBy(double seconds, Vec2 way);
ActionPtr scaleTo(double seconds, float both);
ActionPtr scaleTo(double seconds, float x, float y);
ActionPtr scaleBy(double seconds, float x, float y);
ActionPtr rotateBy(double seconds, float degrees);
ActionPtr rotateTo(double seconds, float degrees);
ActionPtr bezierTo(double seconds, Vec2 control1, Vec2 control2, Vec2 end);
ActionPtr tween(double seconds, double from, double to, std::function<void(double value)> apply);

// At once
ActionPtr call(std::function<void()> callback);
ActionPtr showNode();
ActionPtr hideNode();
ActionPtr removeNode();  ///< `Node::remove` on the node that runs it

// Combined
ActionPtr sequence(Steps steps);
ActionPtr together(Steps steps);
ActionPtr repeat(int times, ActionPtr action);
ActionPtr forever(ActionPtr action);
template <class... Actions>
Steps steps(Actions... actions) {
    Steps all;
    (all.push_back(std::move(actions)), ...);
    return all;
}
template <class... Actions>
ActionPtr sequence(ActionPtr first, Actions... rest) {
    return sequence(steps(std::move(first), std::move(rest)...));
}
template <class... Actions>
ActionPtr together(ActionPtr first, Actions... rest) {
    return together(steps(std::move(first), std::move(rest)...));
}

// Eased
ActionPtr easeIn(ActionPtr timed, double rate);
ActionPtr easeOut(ActionPtr timed, double rate);
ActionPtr easeInOut(ActionPtr timed, double rate);
ActionPtr easeSineOut(ActionPtr timed);
ActionPtr easeExponentialOut(ActionPtr timed);
ActionPtr easeBackOut(ActionPtr timed);

}  // namespace engine
