/*
 * Draws six plants, each by its own function, at fixed coordinates that fit the size given beside
 * its name in the table at the end. The trees lay a ground shadow, then the trunk, then the
 * foliage, since later paint covers earlier; the bamboo and the shrub have no trunk. Random spread
 * comes from chance, which is handed an index rather than keeping state here, so changing an index
 * or a seed moves the leaves. The battlefields fetch five of these pictures by name, so a renamed
 * entry must be renamed there too.
 */
#include "art/Architecture.h"
#include "art/PlaceArt.h"
#include "art/city/CityLight.h"

// Trees and shrubs.
namespace art {

namespace {

using namespace palette;

// The foot stands around x, while lean shifts only the upper part, so the top ends at x + lean.
// The outline narrows from about twice thick at the ground to 0.6 of thick at the top.
void trunk(Painter& p, double x, double foot, double high, double lean, double thick) {
    p.from(x - thick, foot)
        .curve(x - thick * 0.4, foot - high * 0.4, x + lean * 0.3 - thick * 0.5, foot - high * 0.6,
               x + lean - thick * 0.3, foot - high)
        .line(x + lean + thick * 0.3, foot - high)
        .curve(x + lean * 0.3 + thick * 0.6, foot - high * 0.6, x + thick * 0.6, foot - high * 0.4,
               x + thick * 1.1, foot)
        .close();
    // The shading runs across the trunk, light on the left, to agree with the light on the crowns.
    p.fillKeep(Paint::linear(x - thick, 0, x + thick, 0, {{0, Ink(0x8A5E44)}, {1, Ink(0x4A2E26)}}))
        .stroke(kSceneryLine, 1.8);
}

/// Round crowns of leaves or blossoms: a dark edge, the body, and light from the upper left.
void crown(Painter& p, std::initializer_list<std::array<double, 3>> balls, Ink ink, int seed) {
    // Each pass goes over all the balls before the next begins. The bodies thus cover the edges
    // inside the cluster, and the dark line of 2 points stays only around the whole crown.
    for (const auto& [x, y, r] : balls) p.circle(x, y, r + 2).fill(kSceneryLine);
    for (const auto& [x, y, r] : balls) p.circle(x, y, r).fill(ink.darker(0.22));
    for (const auto& [x, y, r] : balls)
        p.circle(x - r * 0.1, y - r * 0.14, r * 0.88)
            .fill(Paint::radial(
                x - r * 0.35, y - r * 0.45, r * 1.5,
                {{0, ink.lighter(0.38)}, {0.45, ink.faded(0.95)}, {1, ink.darker(0.2).faded(0.4)}}));
    // The index runs on from ball to ball, so five balls from seed 7 use 8 to 67 and no two balls
    // repeat a pattern.
    int leaf = seed;
    for (const auto& [x, y, r] : balls)
        for (int i = 0; i < 12; ++i) {
            // The square root spreads the leaves evenly over the disc; without it they would crowd
            // at the middle. The factor 0.92 holds their centres inside the ball.
            const double turn = chance(++leaf) * 6.28, far = r * std::sqrt(chance(leaf + 500)) * 0.92;
            const double lx = x + std::cos(turn) * far, ly = y + std::sin(turn) * far;
            p.ellipse(lx, ly, 3.4, 2.3).fill((i % 3 == 0 ? ink.darker(0.3) : ink.lighter(0.55)).faded(0.75));
        }
}

void plumTree(Painter& p) {
    groundShadow(p, 90, 186, 46, 0.16);
    trunk(p, 92, 186, 96, -8, 9);
    // The same curve is stroked twice, 8 wide and then 4.6, which leaves a dark rim of 1.7 on
    // either side. The crown comes afterwards and hides the outer end.
    p.from(88, 118).curve(112, 98, 122, 92, 138, 78).stroke(kSceneryLine, 8);
    p.from(88, 118).curve(112, 98, 122, 92, 138, 78).stroke(Ink(0x6A4434), 4.6);
    crown(p, {{48, 82, 27}, {134, 76, 25}, {78, 50, 32}, {112, 48, 28}, {92, 84, 28}}, Ink(0xF096A8), 7);
}

void oldTree(Painter& p) {
    groundShadow(p, 90, 186, 52, 0.16);
    trunk(p, 90, 186, 100, 6, 11);
    crown(p, {{42, 92, 28}, {138, 88, 30}, {66, 58, 33}, {118, 54, 34}, {92, 34, 27}, {92, 86, 32}},
          Ink(0x74A650), 91);
}

void willow(Painter& p) {
    groundShadow(p, 90, 186, 46, 0.16);
    trunk(p, 88, 186, 120, 6, 8);
    const Ink leaf(0x8CB84E);
    crown(p, {{62, 58, 26}, {94, 44, 30}, {124, 60, 25}}, leaf, 41);
    for (int i = 0; i < 22; ++i) {
        // The strands start from an arch, at 54 in the middle and 67 at the left end, and hang 50
        // to 98 points, so the longest still stops above the foot at 186.
        const double x = 34 + i * 5.6, top = 54 + 13 * std::abs(x - 94) / 60, long_ = 50 + 48 * chance(i);
        // Strands left of 94 bend left and those right of it bend right, by about 8 points at the
        // outermost.
        const double bend = (x - 94) * 0.14;
        p.from(x, top).curve(x + bend, top + long_ * 0.4, x + bend * 1.6, top + long_ * 0.7, x + bend * 1.3,
                             top + long_);
        p.strokeKeep(leaf.darker(0.55).faded(0.75), 4.4)
            .stroke(i % 2 ? leaf.lighter(0.18) : leaf.darker(0.08), 2.6);
    }
}

void pineTree(Painter& p) {
    groundShadow(p, 90, 186, 44, 0.16);
    trunk(p, 84, 186, 136, 14, 8);
    const Ink leaf(0x3E7A5A);
    struct Tier {
        double x, y, wide;
    };
    // The tiers go from the lowest to the highest, so each bough overlaps the one beneath it.
    for (const auto& [x, y, wide] :
         {Tier{58, 122, 40}, {124, 104, 42}, {70, 82, 38}, {112, 62, 34}, {96, 38, 28}}) {
        p.from(x - wide, y + 6)
            .curve(x - wide * 0.9, y - 12, x - wide * 0.4, y - 20, x, y - 20)
            .curve(x + wide * 0.4, y - 20, x + wide * 0.9, y - 12, x + wide, y + 6)
            .curve(x + wide * 0.5, y + 11, x - wide * 0.5, y + 11, x - wide, y + 6)
            .close();
        p.fillKeep(Paint::down(y - 20, y + 8, leaf.lighter(0.3), leaf.darker(0.35))).stroke(kSceneryLine, 2);
        // The needle strokes are spaced 0.2 of wide at the foot but 0.18 at the tip, so they draw
        // together slightly towards the top.
        for (int i = 0; i < 9; ++i)
            p.from(x - wide * 0.8 + i * wide * 0.2, y + 3)
                .line(x - wide * 0.7 + i * wide * 0.18, y - 9)
                .stroke(leaf.lighter(0.42).faded(0.6), 1.5);
    }
}

void bamboo(Painter& p) {
    groundShadow(p, 70, 186, 50, 0.14);
    const Ink cane(0x7DB055);
    for (int i = 0; i < 7; ++i) {
        // The middle cane, number 3, stands straight; the others lean outward by up to 12 points.
        const double x = 26 + i * 14 + 4 * chance(i), high = 130 + 44 * chance(i + 9), lean = (i - 3) * 4.0;
        p.from(x, 186).curve(x, 186 - high * 0.4, x + lean * 0.4, 186 - high * 0.7, x + lean, 186 - high);
        p.strokeKeep(kSceneryLine, 6.4).stroke(i % 2 ? cane : cane.darker(0.18), 3.6);
        for (int ring = 1; ring < 6; ++ring)
            p.box(x + lean * ring * ring / 40.0 - 3, 186 - high * ring / 6, 6, 1.6).fill(cane.darker(0.5));
        for (int leaf = 0; leaf < 9; ++leaf) {
            const double y = 186 - high * (0.5 + 0.06 * leaf), lx = x + lean * 0.7, way = leaf % 2 ? 1 : -1;
            p.from(lx, y)
                .curve(lx + way * 10, y - 7, lx + way * 17, y - 3, lx + way * 23, y + 6)
                .curve(lx + way * 14, y + 4, lx + way * 7, y + 3, lx, y)
                .close();
            p.fillKeep(leaf % 3 ? cane.darker(0.15) : cane.lighter(0.2))
                .stroke(kSceneryLine.faded(0.65), 1.1);
        }
    }
}

void shrub(Painter& p) {
    groundShadow(p, 45, 56, 40, 0.2);
    crown(p, {{22, 42, 15}, {66, 42, 16}, {44, 32, 19}, {44, 46, 16}}, Ink(0x86B04E), 17);
    for (int i = 0; i < 7; ++i)
        p.star(16 + i * 10, 30 + 14 * chance(i + 3), 4, 2, 5).fill(i % 2 ? Ink(0xFFF4E0) : Ink(0xF58AA0));
}

// The sizes belong to the coordinates in the painters: the trees root at 186 of 200, and the
// shrub's shadow lies at 56 of 66.
const Places registered = {
    {"city/plum", {180, 200}, plumTree}, {"city/tree", {180, 200}, oldTree},
    {"city/willow", {180, 200}, willow}, {"city/pine", {180, 200}, pineTree},
    {"city/bamboo", {140, 200}, bamboo}, {"city/shrub", {90, 66}, shrub},
};

}  // namespace

}  // namespace art
