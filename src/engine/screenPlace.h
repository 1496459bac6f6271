#pragma once
#include <algorithm>
#include <cmath>

#include "engine/Node.h"

namespace engine {

/// What both cover, without size where they don't meet.
inline Rect common(const Rect& a, const Rect& b) {
    const float left = std::max(a.left(), b.left()), bottom = std::max(a.bottom(), b.bottom());
    return {{left, bottom},
            {std::max(std::min(a.right(), b.right()) - left, 0.0F),
             std::max(std::min(a.top(), b.top()) - bottom, 0.0F)}};
}

/// Where a part of the node stands on the screen.
inline Rect onScreen(const Node& node, Vec2 lowerLeft, Vec2 upperRight) {
    const Vec2 one = node.toWorld(lowerLeft), other = node.toWorld(upperRight);
    return {{std::min(one.x, other.x), std::min(one.y, other.y)},
            {std::abs(one.x - other.x), std::abs(one.y - other.y)}};
}
inline Rect onScreen(const Node& node) {
    return onScreen(node, {}, {node.contentSize().width, node.contentSize().height});
}

}  // namespace engine
