/*
 * Paints what stands on the world map: buildings, finds, marks and the hands of a game. The
 * buildings share `hall`, which stacks storeys on a base, and the hands share `finger` and `palm`.
 * Shapes painted later cover earlier ones, so the order of calls decides what stands in front. The
 * table at the end ties each name and size to a function that takes only the painter, which is why
 * variants get their colours and things as template arguments.
 */
#include <array>
#include <cmath>

#include "art/Architecture.h"
#include "art/PlaceArt.h"
#include "art/Things.h"

// What stands on the world map.
namespace art {

namespace {

using namespace palette;

constexpr Ink kLine{0x33241F};

/// A hall of so many storeys on a terrace.
void hall(Painter& p, double x, double foot, double size, int floors, const HouseLook& look) {
    groundShadow(p, x, foot, size * 0.95);
    stoneBase(p, x, foot, size * 0.8, size * 0.16, size * 0.3);
    // y is the foot of the next storey. It starts on top of the base, and `floorWithRoof` hands
    // back the height at which the following storey stands.
    double y = foot - size * 0.16;
    for (int floor = 0; floor < floors; ++floor) {
        // Each storey is a fifth of the lowest one's size smaller than the one below: 1, 0.8, 0.6.
        // The factor reaches 0 at a sixth storey, so floors has to stay below that.
        const double part = 1 - 0.2 * floor;
        y = floorWithRoof(p, x, y, size * 0.56 * part, size * 0.3 * part, floor ? "wdw" : "wwdww", look,
                          size * 0.3 * part);
    }
    // Set 2 lower than the top of the last roof, so that the two overlap.
    finial(p, x, y + 2, size * 0.14);
}

void imperialCity(Painter& p) {
    const HouseLook side{Ink(0xC98A2E)}, middle{Ink(0xE0A02E), Ink(0xF2DDB0), Ink(0xB43A30)};
    groundShadow(p, 110, 176, 106);
    hall(p, 44, 160, 42, 1, side);
    hall(p, 176, 160, 42, 1, side);
    // Last, so that the large hall stands in front of the two at its sides.
    hall(p, 110, 176, 78, 3, middle);
}

/// The old capitals, in the colours of their lords.
template <std::uint32_t tiles>
void capital(Painter& p) {
    p.circle(85, 90, 80)
        .fill(Paint::radial(85, 90, 80, {{0, Ink(tiles).lighter(0.5).faded(0.6)}, {1, Ink(tiles).faded(0)}}));
    hall(p, 85, 150, 68, 2, {Ink(tiles)});
}

/// A hut before which lies what it yields.
template <Thing thing, std::uint32_t tiles, std::uint32_t ink>
void works(Painter& p) {
    groundShadow(p, 75, 122, 70);
    hall(p, 56, 112, 50, 1, {Ink(tiles), Ink(0xDCC59C), Ink(0x8A5A34)});
    p.save();
    // Move before scale: the other way round the 110 would shrink too, to about 68. The thing
    // paints around its own origin, which this puts beside the hut.
    p.move(110, 96);
    p.scale(0.62, 0.62);
    thing(p, Ink(ink));
    p.restore();
}

void battleCamp(Painter& p) { putPicture(p, "campaign/camp", 75, 128, 0.8); }

void villageOfTheBoss(Painter& p) {
    p.circle(75, 70, 74).fill(Paint::radial(75, 70, 74, {{0, Ink(0xC83A5A, 0.6)}, {1, Ink(0x5A1A3A, 0)}}));
    hall(p, 75, 124, 54, 2, {Ink(0x4A2A4A), Ink(0x7A5A6A), Ink(0x3A1A24), Ink(0xE0503A)});
    lantern(p, 18, 70, 20);
    bannerPole(p, 124, 124, 92, Ink(0x7A1A3A), "魔");
}

// --- what is found on blank places -------------------------------------------------------------------------

void mist(Painter& p) {
    // Each triple is x, y and radius. Only the first names std::array; the loop deduces the type
    // of the others from it.
    for (const auto& [x, y, size] : {std::array{44.0, 76.0, 30.0}, {80.0, 70.0, 36.0}, {62.0, 54.0, 32.0}})
        p.circle(x, y, size).fill(Paint::radial(x, y, size, {{0, Ink(1, 1, 1, 0.95)}, {1, Ink(1, 1, 1, 0)}}));
    p.write("?", 62, 64, {56, Ink(0xFFE98A), kLine, 3, true, 0});
}

void wheel(Painter& p, double x, double y, double radius) {
    p.circle(x, y, radius).fillKeep(Ink(0x8A5A34)).stroke(kLine, 3);
    p.circle(x, y, radius * 0.62).fillKeep(Ink(0xDCB47A)).stroke(kLine, 1.6);
    // Every line runs through the hub to both sides, so four of them, an eighth of a turn apart,
    // make eight spokes. Their half length of 0.6 keeps them inside the inner disc of 0.62.
    for (int spoke = 0; spoke < 4; ++spoke) {
        const double angle = spoke * 0.7854, dx = std::cos(angle) * radius * 0.6,
                     dy = std::sin(angle) * radius * 0.6;
        p.from(x - dx, y - dy).line(x + dx, y + dy).stroke(kLine, 2);
    }
}

void caravan(Painter& p) {
    groundShadow(p, 65, 106, 60);
    p.from(6, 84).line(40, 78).stroke(kLine, 5);
    p.box(30, 68, 82, 20, 3).fillKeep(Paint::down(68, 88, Ink(0xB87A44), Ink(0x7A4A2A))).stroke(kLine, 2.4);
    p.from(34, 68).curve(34, 18, 108, 18, 108, 68).close();
    p.fillKeep(Paint::linear(34, 0, 108, 0, {{0, Ink(0xF4E6C4)}, {0.6, Ink(0xD8B888)}, {1, Ink(0xA8784E)}}))
        .stroke(kLine, 2.4);
    for (const double x : {54.0, 71.0, 88.0})
        p.from(x, 30).curve(x - 3, 44, x - 3, 56, x, 68).stroke(kLine.faded(0.5), 1.6);
    p.circle(71, 50, 12).fillKeep(kGold).stroke(kLine, 2);
    // The wheels come after the box to stand in front of it: they reach up to 76, while the box
    // ends at 88.
    wheel(p, 50, 92, 16);
    wheel(p, 94, 92, 16);
}

void tavernTable(Painter& p) {
    groundShadow(p, 65, 104, 56);
    bannerPole(p, 100, 100, 90, kLacquer, "酒");
    p.ellipse(54, 70, 46, 14).fillKeep(Paint::down(56, 84, Ink(0xD89A5A), Ink(0x9A6234))).stroke(kLine, 2.4);
    // The legs start at 78, inside the table top: above the outer legs its edge lies at about
    // 80.6, so no gap shows.
    for (const double x : {24.0, 54.0, 84.0})
        p.box(x - 3, 78, 6, 24, 1).fillKeep(Ink(0x7A4A2A)).stroke(kLine, 1.6);
    p.save();
    p.move(46, 50);
    p.scale(0.46, 0.46);
    bottle(p, Ink(0x4F9A7C));
    p.restore();
}

template <Thing thing, std::uint32_t ink>
void find(Painter& p) {
    groundShadow(p, 65, 104, 50);
    p.save();
    // Half of the registered width of 130; the thing keeps its own size here.
    p.move(65, 60);
    thing(p, Ink(ink));
    p.restore();
}

void merchant(Painter& p) {
    hall(p, 56, 106, 48, 1, {Ink(0xB43A30)});
    bannerPole(p, 104, 106, 86, Ink(0x3F6594), "商");
    lantern(p, 14, 54, 18);
}

// --- marks -------------------------------------------------------------------------------------------------

void levelPlate(Painter& p) {
    // Only the width follows the picture. The heights are fixed: the plate ends at 33, where the
    // pointer begins, and the tip at 42 fits the registered 44.
    p.box(3, 3, p.width() - 6, 30, 10)
        .fillKeep(Paint::down(3, 33, Ink(0xA83A2C), Ink(0x5A1C18)))
        .stroke(kGold, 2.6);
    p.from(p.width() / 2 - 7, 33).line(p.width() / 2, 42).line(p.width() / 2 + 7, 33).close();
    p.fill(kGold);
}

void harvestBubble(Painter& p) {
    p.circle(38, 34, 32)
        .fillKeep(Paint::radial(30, 24, 46, {{0, Ink(0xFFFDF0)}, {1, Ink(0xF0CC78)}}))
        .stroke(Ink(0x8A5A28), 2.6);
    // The upper corners lie on the rim of the circle, which at x 28 reaches down to about 64.4.
    // The fill is the ink in which the circle's gradient ends, so the tail blends in.
    p.from(28, 64).line(38, 80).line(48, 64).close();
    p.fillKeep(Ink(0xF0CC78)).stroke(Ink(0x8A5A28), 2.2);
}

/// A cell of the player's land, and its upper right border.
void land(Painter& p) {
    const double w = p.width(), h = p.height();
    // Joins the middles of the four sides: at 140 by 72 these are (0, 36), (70, 0), (140, 36) and
    // (70, 72).
    p.from(0, h / 2).line(w / 2, 0).line(w, h / 2).line(w / 2, h).close();
    p.fill(Ink(0xFFF0A0, 0.34));
}
void border(Painter& p) {
    const double w = p.width(), h = p.height();
    // The ends are drawn in by 2 to leave room for the stroke. This pale line of 7 lies under one
    // of 4 and shows 1.5 on either side.
    p.from(w / 2, 2).line(w - 2, h / 2).stroke(Ink(0xFFFFFF, 0.55), 7);
    p.from(w / 2, 2).line(w - 2, h / 2).stroke(Ink(0xD98A1E), 4);
}

void tick(Painter& p) {
    p.circle(32, 32, 28).fillKeep(Paint::down(4, 60, Ink(0x7AD05A), Ink(0x2E8A3A))).stroke(Ink(1, 1, 1), 4);
    p.from(18, 32).line(29, 44).line(47, 21).stroke(Ink(1, 1, 1), 7);
}

// --- the hands of the finger game --------------------------------------------------------------------------

constexpr Ink kSkin{0xF2C79A};

// x and y are the root of the finger. It grows upwards from there and turns about that point, so a
// changed length leaves the root in place.
void finger(Painter& p, double turn, double length, double x = 65, double y = 78) {
    p.save();
    p.move(x, y);
    p.turn(turn);
    p.box(-9, -length, 18, length, 9)
        .fillKeep(Paint::linear(-9, 0, 9, 0, {{0, kSkin.lighter(0.25)}, {1, kSkin}}))
        .stroke(kLine, 2.6);
    p.restore();
}

// Covers whatever was painted before it between 62 and 108. Stretched fingers therefore come
// before the palm, which hides their roots, and folded ones after it.
void palm(Painter& p) {
    p.box(46, 98, 38, 30, 6).fillKeep(kLacquer).stroke(kLine, 2.6);
    p.box(36, 62, 58, 46, 18)
        .fillKeep(Paint::radial(56, 76, 46, {{0, kSkin.lighter(0.3)}, {1, kSkin}}))
        .stroke(kLine, 2.6);
}

void noHand(Painter& p) {
    p.circle(65, 65, 52).fillKeep(Ink(0x2A1D1A, 0.35)).stroke(kGold.faded(0.7), 3);
    p.write("?", 65, 66, {64, kGold, kLine, 4, true, 0});
}
void rock(Painter& p) {
    palm(p);
    // Roots 13 apart with fingers 18 wide: each covers 5 of the one before.
    for (const double x : {45.0, 58.0, 71.0, 84.0}) finger(p, 0, 26, x, 80);
    finger(p, 70, 34, 42, 92);
}
void scissors(Painter& p) {
    // Both use the default root at y 78, which lies 16 below the upper edge of the palm painted
    // next.
    finger(p, -16, 66);
    finger(p, 16, 66);
    palm(p);
    for (const double x : {72.0, 85.0}) finger(p, 0, 22, x, 94);
    finger(p, 60, 32, 44, 98);
}
void paper(Painter& p) {
    // The two inner fingers are longer: 8 squared is 64 and gives 70, 24 squared is 576 and gives
    // 62.
    for (const double turn : {-24.0, -8.0, 8.0, 24.0}) finger(p, turn, turn * turn < 100 ? 70 : 62);
    finger(p, -66, 52, 62, 96);
    palm(p);
}

// The fixed coordinates above are laid out for the sizes given here; change both together.
const Places registered = {
    {"world/world_5001", {220, 190}, imperialCity},
    {"world/world_5003", {170, 165}, capital<0x3F8A5A>},
    {"world/world_5004", {170, 165}, capital<0x3F6594>},
    {"world/world_5005", {170, 165}, capital<0x7A5591>},
    {"world/world_5006", {170, 165}, capital<0xB43A30>},
    {"world/world_res_gold", {150, 135}, works<coins, 0xC98A2E, 0xF0CC50>},
    {"world/world_res_ore", {150, 135}, works<crystals, 0x54627A, 0x5DB7FF>},
    {"world/world_res_pill", {150, 135}, works<bottle, 0x5C8456, 0xD06A4A>},
    {"world/world_task", {150, 135}, battleCamp},
    {"world/world_boss", {150, 135}, villageOfTheBoss},
    {"world/world_none_rand", {124, 112}, mist},
    {"world/special_0", {124, 112}, mist},
    {"world/special_1", {130, 112}, caravan},
    {"world/special_2", {130, 112}, tavernTable},
    {"world/special_3", {130, 112}, find<closedChest, 0xC98A3A>},
    {"world/special_4", {130, 112}, find<scroll, 0xB43A30>},
    {"world/special_5", {130, 112}, merchant},
    {"world/world_pop4", {66, 44}, levelPlate},
    {"world/harvest", {76, 84}, harvestBubble},
    {"world/land", {140, 72}, land},
    {"world/border", {140, 72}, border},
    {"world/chosen", {64, 64}, tick},
    {"world/hand_0", {130, 130}, noHand},
    {"world/hand_1", {130, 130}, rock},
    {"world/hand_2", {130, 130}, scissors},
    {"world/hand_3", {130, 130}, paper},
};

}  // namespace

}  // namespace art
