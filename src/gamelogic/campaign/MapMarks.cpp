/*
 * Draws the stars, trails and places of the campaign's maps onto nodes that the caller hands in.
 */
#include "gamelogic/campaign/MapMarks.h"

#include <numbers>

namespace {

constexpr float kStepLength = 24;
/// How far a trail swings to the side of the straight line.
constexpr float kBend = 16;
constexpr int kFaint = 110;

}  // namespace

void showStars(Node& stars, int won) {
    Parts parts(stars);
    for (int star = 1; star <= kMostStars; ++star) {
        parts.setPicture(fmt::format("star.{}", star),
                         star <= won ? "image/star/star_level.png" : "image/star/star_grey.png");
    }
}

void addTrail(Node& map, Vec2 from, Vec2 to, bool walked) {
    const Vec2 way = to - from;
    const float length = std::hypot(way.x, way.y);
    // Both ends stay free: a length of 240 makes 10 steps and 9 dots. Below 48 there are no dots,
    // so the division by length is never reached with 0.
    const int steps = static_cast<int>(length / kStepLength);
    for (int step = 1; step < steps; ++step) {
        const float part = static_cast<float>(step) / static_cast<float>(steps);
        // One full wave: 16 to one side at a quarter of the way, on the line at half, 16 to the
        // other side at three quarters.
        const float aside = kBend * std::sin(2 * std::numbers::pi_v<float> * part);
        auto* dot = addNew<Sprite>(map, "image/campaign/step.png");
        dot->setPosition(from + way * part + Vec2{-way.y, way.x} * (aside / length));
        dot->setColor(walked ? styleColor("gold") : engine::kWhite);
        dot->setOpacity(walked ? 255 : kFaint);
    }
}

Parts addPlace(Node& map, NodePtr place, std::string name, Vec2 foot) {
    place->setName(name);
    place->setAnchor({0.5F, 0.2F});
    place->setPosition(foot);
    // The lower the foot, the higher the order: at a height of 640, a foot at 100 gets 540 and
    // covers one at 300, which gets 340.
    map.addChild(place, static_cast<int>(engine::kDesignSize.height - foot.y));
    return {std::move(place), std::move(name)};
}
