/*
 * Draws twenty places and keeps the one whose nearest visible sibling is farthest away, measured
 * in units of `room`.
 */
#include "gamelogic/common/freestPlace.h"

Vec2 freestPlace(const Node& figure, Vec2 room, Vec2 (*draw)()) {
    const auto roomAt = [&](Vec2 place) {
        float least = std::numeric_limits<float>::max();
        for (const NodePtr& other : figure.parent()->children()) {
            if (other.get() == &figure || !other->isVisible()) continue;
            const Vec2 apart = place - other->position();
            // With a room of 100 by 40, a sibling 50 across and 60 up is max(0.5, 1.5) = 1.5 away:
            // being clear on one axis is enough.
            least = std::min(least, std::max(std::abs(apart.x) / room.x, std::abs(apart.y) / room.y));
        }
        return least;
    };
    std::array<Vec2, 20> places;
    std::ranges::generate(places, draw);
    return *std::ranges::max_element(places, {}, roomAt);
}
