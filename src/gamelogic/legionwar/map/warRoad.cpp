/*
 * Builds a road as a line of two or three places, and measures it or finds the place at a share of
 * its length.
 */
#include "gamelogic/legionwar/map/warRoad.h"

#include "tables/legionwar/qyWarMapPointPositionTable.h"

using engine::Vec2;

std::vector<Vec2> warRoad(int fromId, Vec2 from, int toId, Vec2 to) {
    // Without a bend of exactly two coordinates the road is straight.
    const qyWarPositionRecord* bend = g_WarMapPointPositionTable.getRecord(fromId, toId);
    if (!bend || bend->position.size() != 2) return {from, to};
    return {from, {static_cast<float>(bend->position[0]), static_cast<float>(bend->position[1])}, to};
}

float lengthOf(const std::vector<Vec2>& way) {
    float length = 0;
    for (std::size_t leg = 1; leg < way.size(); ++leg)
        length += std::hypot(way[leg].x - way[leg - 1].x, way[leg].y - way[leg - 1].y);
    return length;
}

// With legs of 30 and 70, a share of 0.5 leaves 50; the first leg takes 30, and the place is 20/70
// along the second. A leg of no length is passed over before any division, and the full share
// gives the last place.
Vec2 placeOn(const std::vector<Vec2>& way, float share) {
    float left = std::clamp(share, 0.0F, 1.0F) * lengthOf(way);
    for (std::size_t leg = 1; leg < way.size(); ++leg) {
        const float length = lengthOf({way[leg - 1], way[leg]});
        if (left < length) return way[leg - 1] + (way[leg] - way[leg - 1]) * (left / length);
        left -= length;
    }
    return way.empty() ? Vec2{} : way.back();
}
