/*
 * Plans a random stroll in three legs: out of one door, along the street, into another. planStroll
 * draws the two doors, remembers them for the next call and joins four points into timed legs.
 */
#include "gamelogic/city/qyMainHeroAction.h"

#include "base/util/qyUtil.h"

using engine::Vec2;

namespace {

constexpr std::size_t kFewestDoors = 3;
constexpr double kPointsPerSecond = 100;
constexpr Vec2 kIndoors{0, 80};

Vec2 upOrDown(int least, int most) { return {0, static_cast<float>(qyUtil::random(least, most))}; }

/// Everybody dawdles a little, so that no two keep step.
Walk::Leg leg(Vec2 from, Vec2 to) {
    // 300 points of way and a draw of 50 make 350 points, or 3.5 seconds.
    const double points = std::hypot(to.x - from.x, to.y - from.y) + qyUtil::random(10, 100);
    return {to, points / kPointsPerSecond, to.x > from.x};
}

}  // namespace

std::optional<Walk> qyMainHeroAction::planStroll() {
    // The second draw rules out up to two doors, so with only two the loop in drawDoor might never
    // end.
    if (doors_.size() < kFewestDoors) return {};
    lastStartIndex_ = drawDoor({lastStartIndex_});
    // The start index is already the new one here. The initial -1 matches no door and so rules out
    // nothing.
    lastEndIndex_ = drawDoor({lastStartIndex_, lastEndIndex_});
    const Vec2 from = doors_[lastStartIndex_], to = doors_[lastEndIndex_];
    const Vec2 points[] = {from + kIndoors, from + upOrDown(-50, 40), to + upOrDown(-50, 50), to + kIndoors};
    return Walk{points[0], {leg(points[0], points[1]), leg(points[1], points[2]), leg(points[2], points[3])}};
}

int qyMainHeroAction::drawDoor(std::initializer_list<int> except) const {
    int door = 0;
    do {
        door = qyUtil::random(0, static_cast<int>(doors_.size()) - 1);
    } while (std::ranges::count(except, door) > 0);
    return door;
}
