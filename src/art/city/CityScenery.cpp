/*
 * Paints the city's scenery as separate pictures: the far backdrop, trees, ground, buildings,
 * boats, and small things such as lanterns and cranes. The table at the end ties each name and
 * size to a function that takes only a Painter, and many of these use coordinates fixed to that
 * size. Shapes are layered from back to front, often with a wide dark stroke under a narrower
 * coloured one to make a border. Helpers at the top supply repeatable variety and soft spots,
 * while trunk() and crown() build the trees. No painter keeps state, so pictures can be drawn in
 * any order.
 */
#include <algorithm>
#include <cmath>

#include "art/Architecture.h"
#include "art/PlaceArt.h"

namespace art {

namespace {

using namespace palette;

constexpr Ink kLine{0x33241F};
constexpr Ink kHaze{0xF8E7C6};  // the light of the late afternoon, which all that is far away fades into

/// A number from 0 to 1 that looks like chance but never changes.
double chance(int seed) {
    // The large factor moves the varying digits of the sine in front of the fraction, so
    // neighbouring seeds give unrelated results. Subtracting the floor also works below zero: -0.3
    // becomes 0.7.
    const double wave = std::sin(seed * 127.1 + 31.7) * 43758.5453;
    return wave - std::floor(wave);
}

void blob(Painter& p, double x, double y, double wide, double high, Ink ink) {
    // A unit circle is moved and then stretched, so the round gradient becomes an ellipse with
    // radii wide and high. Without save and restore, the stretching would carry over to whatever
    // is drawn next.
    p.save();
    p.move(x, y);
    p.scale(wide, high);
    p.circle(0, 0, 1).fill(Paint::radial(0, 0, 1, {{0, ink}, {0.55, ink.faded(0.55)}, {1, ink.faded(0)}}));
    p.restore();
}

// --- the sky and what lies far away ---------------------------------------------------------------------

void sky(Painter& p) {
    const double w = p.width(), h = p.height();
    // The colours run over the upper 80 percent, which is 288 of 360.
    p.box(0, 0, w, h)
        .fill(Paint::linear(
            0, 0, 0, h * 0.8,
            {{0, Ink(0x4F93BE)}, {0.35, Ink(0x8FC3CC)}, {0.7, Ink(0xF3E2B8)}, {1, Ink(0xFCD9A0)}}));
    const double x = w * 0.66, y = h * 0.27;
    p.circle(x, y, h * 0.7)
        .fill(Paint::radial(x, y, h * 0.7,
                            {{0, Ink(0xFFF4C8, 0.85)}, {0.25, Ink(0xFFE9A8, 0.45)}, {1, Ink(0xFFE0A0, 0)}}));
    p.circle(x, y, h * 0.05)
        .fill(Paint::radial(x, y, h * 0.05,
                            {{0, Ink(0xFFFFF4)}, {0.8, Ink(0xFFFBE0)}, {1, Ink(0xFFF6CC, 0.6)}}));
    for (int i = 0; i < 9; ++i) {
        // Clouds keep to the band from 0.06 to 0.42 of the height. The seeds are spaced by 20 so
        // that place, height and width vary independently for nine clouds.
        const double cx = w * chance(i), cy = h * (0.06 + 0.36 * chance(i + 20)),
                     wide = w * (0.06 + 0.1 * chance(i + 40));
        // Four blobs at -0.75, -0.25, 0.25 and 0.75 of the width. They lie half a width apart with
        // a radius of 0.6, so they overlap into one streak.
        for (int puff = 0; puff < 4; ++puff)
            blob(p, cx + (puff - 1.5) * wide * 0.5, cy + chance(i * 9 + puff) * 6, wide * 0.6,
                 5 + 7 * chance(i * 7 + puff), Ink(0xFFFDF2, 0.5));
    }
}

void cloud(Painter& p) {
    const double w = p.width(), h = p.height();
    struct Puff {
        double x, y, r;
    };
    constexpr Puff kPuffs[] = {{0.16, 0.66, 0.1},  {0.3, 0.56, 0.15},  {0.48, 0.43, 0.2},
                               {0.67, 0.54, 0.16}, {0.83, 0.66, 0.11}, {0.5, 0.62, 0.17}};
    for (const auto& [x, y, r] : kPuffs) blob(p, w * x, h * y, w * r * 1.2, h * r * 2.1, Ink(0xFFFFFF, 0.75));
    // The warm shade must follow all the white puffs, or they would cover it. It sits 0.16 of the
    // height lower, 9.6 in a picture 60 high, and so tints the undersides.
    for (const auto& [x, y, r] : kPuffs) blob(p, w * x, h * (y + 0.16), w * r, h * r, Ink(0xF2D9C0, 0.35));
}

/// One long range in the mist, drawn piece by piece so that the pieces join.
void mountainRange(Painter& p, int piece) {
    constexpr double w = 450, h = 190;  // of a piece, half its size in the city
    // Left edge of this piece within the range. Drawing uses x from 0 to 450, but heights and
    // seeds along the ridge use start + x, which is what makes neighbours agree.
    const double start = piece * w;
    struct Layer {
        double foot, height, spread;
        Ink ink;
        int seed;
    };
    // Painted in this order, so the tall pale range lies behind and the low green one in front.
    // The first has its foot at 159.6 and can rise 148.2 above it.
    constexpr Layer kLayers[] = {{0.84, 0.78, 104, Ink(0xA3C0C6), 3},
                                 {0.93, 0.6, 82, Ink(0x78A5A8), 11},
                                 {1.0, 0.4, 58, Ink(0x5A8F84), 23}};
    for (const Layer& layer : kLayers) {
        // Steep karst peaks, each a bell of its own; the outline is the highest of them.
        const auto outline = [&](double x) {
            // A gentle swell between 0.07 and 0.17 that fills the valleys, so the outline never
            // drops to the layer's foot.
            double top = 0.12 + 0.05 * std::sin(x / layer.spread * 0.7 + layer.seed);
            // Rounds down rather than towards zero, as x starts at -4 in the first piece: -4 / 104
            // belongs to slot -1, not 0. Two slots on either side cover each peak wide enough to
            // matter.
            const int near = static_cast<int>(std::floor(x / layer.spread));
            for (int peak = near - 2; peak <= near + 2; ++peak) {
                // The peak stands between 0.2 and 0.8 of its slot, so neighbours are irregular but
                // at least 0.4 of a slot apart.
                const double at = (peak + 0.2 + 0.6 * chance(peak * 3 + layer.seed)) * layer.spread;
                const double high = 0.28 + 0.72 * chance(peak * 5 + layer.seed * 7);
                const double wide = layer.spread * (0.36 + 0.3 * chance(peak * 11 + layer.seed));
                const double far = std::abs(x - at) / wide;
                // Taking the highest peak instead of the sum keeps sharp notches where two meet.
                // The sine roughens the rock by up to 3 percent.
                top = std::max(top,
                               high * std::exp(-std::pow(far, 2.6)) * (1 - 0.03 * std::sin(x * 0.9 + peak)));
            }
            // Picture heights count downwards. In the first layer a top of 1 gives 159.6 - 148.2 =
            // 11.4, close to the upper edge.
            return h * layer.foot - top * h * layer.height;
        };
        // Starts and ends 4 outside the picture, so the upright sides of the shape stay out of
        // sight.
        p.from(-4, h);
        for (double x = -4; x <= w + 4; x += 1.5) p.line(x, outline(start + x));
        p.line(w + 4, h).close();
        // The clip set below would otherwise also cut the mist and the next layer. The fill keeps
        // the path so that the clip can use the same outline.
        p.save();
        p
            .fillKeep(Paint::linear(
                0, h * (layer.foot - layer.height), 0, h * layer.foot,
                {{0, layer.ink.darker(0.12)}, {0.5, layer.ink.mixed(kHaze, 0.35)}, {1, kHaze.faded(0.92)}}))
            .clip();
        // Sunlit flanks: strokes that follow the slope, on the side of the light.
        for (double x = -4; x < w + 4; x += 3.2) {
            // Compares the outline with a point 2 further right. A positive result means the ridge
            // falls to the right, and the stroke then leans right as well.
            const double y = outline(start + x), slope = outline(start + x + 2) - y;
            // Between 0.1 and 0.26 of the layer's height, or 14.8 to 38.5 in the first layer.
            const double deep =
                h * layer.height * (0.1 + 0.16 * chance(static_cast<int>(start + x) + layer.seed));
            p.from(x, y).line(x + (slope > 0 ? 2.4 : -1.6), y + deep);
            p.stroke(slope < 0 ? Ink(0xFFF3D0, 0.13) : layer.ink.darker(0.45).faded(0.1), 2.2);
        }
        // Ends the clip, so the mist may drift across the ridge.
        p.restore();
        for (int i = -1; i < 5; ++i) {
            // Banks are a quarter of a piece apart, so index 4 here and index 0 in the next piece
            // share seed and place. With a reach of 78, banks beyond -1 and 4 could not touch this
            // piece.
            const int seed = piece * 4 + i;  // a bank of mist may belong to two pieces
            blob(p, (i + chance(seed * 13 + layer.seed)) * w / 4, h * (layer.foot - 0.06 * chance(seed)), 78,
                 11, kHaze.faded(0.62));
        }
    }
}
// Makes one function per piece, as a painter in the table receives no number.
template <int piece>
void mountains(Painter& p) {
    mountainRange(p, piece);
}

// Blends a building's colours with the haze so that it recedes. The values are given by position,
// so their order has to follow the fields of HouseLook.
HouseLook distant(Ink tiles) {
    const double far = 0.34;
    return {tiles.mixed(kHaze, far), Ink(0xEFDDB6).mixed(kHaze, far), Ink(0xA8503C).mixed(kHaze, far),
            kGold.mixed(kHaze, far), kLine.mixed(kHaze, 0.42)};
}

void farWall(Painter& p) {
    const double w = p.width(), h = p.height();
    const Ink stone = Ink(0xB9A78A).mixed(kHaze, 0.3);
    p.box(-4, 14, w + 8, h).fill(Paint::down(14, h, stone.lighter(0.12), stone.mixed(kHaze, 0.5)));
    // Odd rows are shifted by 12.5, half a brick. The six rows of 14 end at 106, just inside the
    // height of 110.
    for (int row = 0; row < 6; ++row)
        for (int brick = 0; brick <= 12; ++brick)
            p.from(brick * 25 + (row % 2) * 12.5, 22 + row * 14)
                .line(brick * 25 + (row % 2) * 12.5, 36 + row * 14)
                .stroke(stone.darker(0.3).faded(0.28), 1);
    for (int row = 0; row < 6; ++row)
        p.from(-4, 22 + row * 14).line(w + 4, 22 + row * 14).stroke(stone.darker(0.3).faded(0.35), 1);
    for (int i = 0; i < 12; ++i)
        p.box(i * 25 + 4, 2, 15, 16).fillKeep(stone.lighter(0.25)).stroke(stone.darker(0.45).faded(0.6), 1.3);
    // Drawn last, to hide the lower edges of the battlements, which reach down to 18 and overlap
    // the wall.
    p.from(-4, 17).line(w + 4, 17).stroke(stone.darker(0.45).faded(0.6), 1.6);
}

void farGate(Painter& p) {
    const double x = p.width() / 2, foot = p.height();
    const Ink stone = Ink(0xAF9C80).mixed(kHaze, 0.28);
    const HouseLook look = distant(Ink(0x3C7A84));
    p.from(x - 150, foot).line(x - 132, foot - 130).line(x + 132, foot - 130).line(x + 150, foot).close();
    p.fillKeep(Paint::down(foot - 130, foot, stone.lighter(0.2), stone.darker(0.1)))
        .stroke(kLine.faded(0.55), 2);
    for (int i = 0; i < 11; ++i)
        p.box(x - 132 + i * 24.6, foot - 144, 15, 16)
            .fillKeep(stone.lighter(0.28))
            .stroke(kLine.faded(0.45), 1.4);
    // The arch is a half circle of radius 30 around foot - 56. Its top is therefore at foot - 86,
    // where the gradient of the opening starts.
    p.from(x - 30, foot).line(x - 30, foot - 56).arc(x, foot - 56, 30, 180, 360).line(x + 30, foot).close();
    p.fillKeep(Paint::down(foot - 86, foot, Ink(0x6A4A3A), Ink(0xC99A62))).stroke(kLine.faded(0.55), 2.4);
    double y = floorWithRoof(p, x, foot - 136, 98, 42, "wwwww", look, 40);
    y = floorWithRoof(p, x, y, 72, 30, "wwww", look, 48);
    finial(p, x, y + 2, 20, look.trim);
}

void farPalace(Painter& p) {
    const double x = p.width() / 2, foot = p.height();
    const HouseLook gold = distant(Ink(0xD8A040)), blue = distant(Ink(0x3E7CA0));
    // The sign mirrors both wings about the middle. They come before the main hall, which may then
    // overlap them.
    for (const double side : {-1.0, 1.0}) {
        stoneBase(p, x + side * 226, foot, 92, 18);
        double y = floorWithRoof(p, x + side * 226, foot - 18, 70, 40, "wwdww", blue, 40);
        y = floorWithRoof(p, x + side * 226, y, 42, 26, "www", blue, 36);
        finial(p, x + side * 226, y + 2, 15, gold.trim);
        p.box(x + side * 118 - 40, foot - 52, 80, 52)
            .fillKeep(Ink(0xD8A888).mixed(kHaze, 0.3))
            .stroke(kLine.faded(0.5), 1.6);
        tiledRoof(p, x + side * 118, foot - 50, 52, 18, 40, gold);
    }
    stoneBase(p, x, foot, 150, 20);
    stoneBase(p, x, foot - 20, 128, 18, 34);
    // The two bases are 20 and 18 high, hence 38. Each further storey starts at the height
    // returned by the last.
    double y = floorWithRoof(p, x, foot - 38, 104, 60, "wwwdwww", gold, 52);
    y = floorWithRoof(p, x, y, 76, 34, "wwwww", gold, 46);
    y = floorWithRoof(p, x, y, 48, 28, "www", gold, 44);
    finial(p, x, y + 2, 26, gold.trim);
}

void farPagoda(Painter& p) {
    const double x = p.width() / 2;
    const HouseLook look = distant(Ink(0x4A8A86));
    stoneBase(p, x, p.height(), 54, 12);
    double y = p.height() - 12;
    // Storeys narrow by 4.2 and get 1 lower each time, from 40 and 28 down to 19 and 23. The
    // subtracted 2 raises the next one a little.
    for (int floor = 0; floor < 6; ++floor)
        y = floorWithRoof(p, x, y, 40 - floor * 4.2, 28 - floor, "ww", look, 25 - floor) - 2;
    p.from(x, y + 4).line(x, y - 34).stroke(look.trim.darker(0.2), 3);
    for (int ring = 0; ring < 4; ++ring)
        p.ellipse(x, y - 4 - ring * 7, 7 - ring * 1.3, 2.6).fillKeep(look.trim).stroke(kLine.faded(0.5), 1);
}

void farRoofs(Painter& p) {
    const double w = p.width(), foot = p.height();
    constexpr Ink kTiles[] = {0x4A7482, 0x7A6A62, 0xA8624A, 0x5E7A5A, 0x6A6484};
    for (int row = 0; row < 3; ++row) {
        // Rows stand at foot - 54, foot - 26 and foot + 2, painted from the back so that nearer
        // houses cover those behind.
        const double ground = foot - 54 + row * 28;
        for (int i = 0; i < 7; ++i) {
            // Houses in a row are 7 seeds apart and use only four each, so no two of them share a
            // number.
            const int seed = row * 31 + i * 7;
            const double x = w * (i + 0.5 + (row % 2) * 0.25 - 0.12 + 0.16 * chance(seed)) / 7,
                         half = 22 + 9 * chance(seed + 1);
            // Skips a house too close to the edge for its roof to fit. At the smallest half of 22
            // it needs 33 on either side.
            if (x < half * 1.5 || x > w - half * 1.5) continue;
            floorWithRoof(p, x, ground, half, 24 + 12 * chance(seed + 2), "ww",
                          distant(kTiles[(seed + i) % 5]), 22 + 6 * chance(seed + 3));
        }
    }
}

// --- trees ------------------------------------------------------------------------------------------------

void trunk(Painter& p, double x, double foot, double high, double lean, double thick) {
    // Goes up the left side, across the top and down the right. The trunk is 2.1 times thick at
    // the foot and 0.6 at the top, and lean moves the top sideways: plumTree() passes -8, so its
    // trunk ends at 84 instead of 92.
    p.from(x - thick, foot)
        .curve(x - thick * 0.4, foot - high * 0.4, x + lean * 0.3 - thick * 0.5, foot - high * 0.6,
               x + lean - thick * 0.3, foot - high)
        .line(x + lean + thick * 0.3, foot - high)
        .curve(x + lean * 0.3 + thick * 0.6, foot - high * 0.6, x + thick * 0.6, foot - high * 0.4,
               x + thick * 1.1, foot)
        .close();
    p.fillKeep(Paint::linear(x - thick, 0, x + thick, 0, {{0, Ink(0x8A5E44)}, {1, Ink(0x4A2E26)}}))
        .stroke(kLine, 1.8);
}

/// Round crowns of leaves or blossoms: a dark edge, the body, and light from the upper left.
void crown(Painter& p, std::initializer_list<std::array<double, 3>> balls, Ink ink, int seed) {
    // Each pass runs over all the balls before the next begins. The bodies thus cover the dark
    // rims inside the crown, and only the outer outline remains, 2 wide.
    for (const auto& [x, y, r] : balls) p.circle(x, y, r + 2).fill(kLine);
    for (const auto& [x, y, r] : balls) p.circle(x, y, r).fill(ink.darker(0.22));
    // The light ball is smaller and shifted up and left, which leaves a dark crescent at the lower
    // right.
    for (const auto& [x, y, r] : balls)
        p.circle(x - r * 0.1, y - r * 0.14, r * 0.88)
            .fill(Paint::radial(
                x - r * 0.35, y - r * 0.45, r * 1.5,
                {{0, ink.lighter(0.38)}, {0.45, ink.faded(0.95)}, {1, ink.darker(0.2).faded(0.4)}}));
    // Runs on through all the balls, 12 steps for each, so no two leaves of a crown have the same
    // seed.
    int leaf = seed;
    for (const auto& [x, y, r] : balls)
        for (int i = 0; i < 12; ++i) {
            // The square root spreads the leaves evenly over the disc; without it they would crowd
            // at the centre. A number of 0.25 gives 0.46 of the radius, and the limit of 0.92
            // keeps leaves inside the rim.
            const double turn = chance(++leaf) * 6.28, far = r * std::sqrt(chance(leaf + 500)) * 0.92;
            const double lx = x + std::cos(turn) * far, ly = y + std::sin(turn) * far;
            p.ellipse(lx, ly, 3.4, 2.3).fill((i % 3 == 0 ? ink.darker(0.3) : ink.lighter(0.55)).faded(0.75));
        }
}

void plumTree(Painter& p) {
    groundShadow(p, 90, 186, 46, 0.16);
    trunk(p, 92, 186, 96, -8, 9);
    // The same curve twice, 8 wide in dark and 4.6 in brown, leaves a border of 1.7 on each side.
    // Both must have the same points.
    p.from(88, 118).curve(112, 98, 122, 92, 138, 78).stroke(kLine, 8);
    p.from(88, 118).curve(112, 98, 122, 92, 138, 78).stroke(Ink(0x6A4434), 4.6);
    crown(p, {{48, 82, 27}, {134, 76, 25}, {78, 50, 32}, {112, 48, 28}, {92, 84, 28}}, Ink(0xF096A8), 7);
}

void oldTree(Painter& p) {
    groundShadow(p, 90, 186, 52, 0.16);
    trunk(p, 90, 186, 100, 6, 11);
    // The last ball is centred near the top of the trunk at (96, 86) and hides its cut end.
    crown(p, {{42, 92, 28}, {138, 88, 30}, {66, 58, 33}, {118, 54, 34}, {92, 34, 27}, {92, 86, 32}},
          Ink(0x74A650), 91);
}

void willow(Painter& p) {
    groundShadow(p, 90, 186, 46, 0.16);
    trunk(p, 88, 186, 120, 6, 8);
    const Ink leaf(0x8CB84E);
    crown(p, {{62, 58, 26}, {94, 44, 30}, {124, 60, 25}}, leaf, 41);
    for (int i = 0; i < 22; ++i) {
        // Strands hang from an arch that is highest at x = 94 and 13 lower at x = 34. They are 50
        // to 98 long; the trailing underscore is there because long is a keyword.
        const double x = 34 + i * 5.6, top = 54 + 13 * std::abs(x - 94) / 60, long_ = 50 + 48 * chance(i);
        // Strands bend away from the middle, the outer ones most: -8.4 at the far left and almost
        // 0 at the centre.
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
    // Only the first entry names Tier, and the type of the list is deduced from it. The order runs
    // from the lowest tier to the top, so each one overlaps the tier below.
    for (const auto& [x, y, wide] :
         {Tier{58, 122, 40}, {124, 104, 42}, {70, 82, 38}, {112, 62, 34}, {96, 38, 28}}) {
        p.from(x - wide, y + 6)
            .curve(x - wide * 0.9, y - 12, x - wide * 0.4, y - 20, x, y - 20)
            .curve(x + wide * 0.4, y - 20, x + wide * 0.9, y - 12, x + wide, y + 6)
            .curve(x + wide * 0.5, y + 11, x - wide * 0.5, y + 11, x - wide, y + 6)
            .close();
        p.fillKeep(Paint::down(y - 20, y + 8, leaf.lighter(0.3), leaf.darker(0.35))).stroke(kLine, 2);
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
        // Canes fan out from the middle: the fourth stands upright, while the outer ones lean by
        // 12 to either side.
        const double x = 26 + i * 14 + 4 * chance(i), high = 130 + 44 * chance(i + 9), lean = (i - 3) * 4.0;
        p.from(x, 186).curve(x, 186 - high * 0.4, x + lean * 0.4, 186 - high * 0.7, x + lean, 186 - high);
        p.strokeKeep(kLine, 6.4).stroke(i % 2 ? cane : cane.darker(0.18), 3.6);
        // The square of ring roughly follows the bend of the cane: the first knot shifts by 0.025
        // of the lean, the fifth by 0.625.
        for (int ring = 1; ring < 6; ++ring)
            p.box(x + lean * ring * ring / 40.0 - 3, 186 - high * ring / 6, 6, 1.6).fill(cane.darker(0.5));
        for (int leaf = 0; leaf < 9; ++leaf) {
            // Leaves climb from half the cane's height to 0.98 of it, alternating between left and
            // right.
            const double y = 186 - high * (0.5 + 0.06 * leaf), lx = x + lean * 0.7, way = leaf % 2 ? 1 : -1;
            p.from(lx, y)
                .curve(lx + way * 10, y - 7, lx + way * 17, y - 3, lx + way * 23, y + 6)
                .curve(lx + way * 14, y + 4, lx + way * 7, y + 3, lx, y)
                .close();
            p.fillKeep(leaf % 3 ? cane.darker(0.15) : cane.lighter(0.2)).stroke(kLine.faded(0.65), 1.1);
        }
    }
}

// --- the ground -------------------------------------------------------------------------------------------

/// The main street, paved; its pieces join.
void street(Painter& p) {
    const double w = p.width(), h = p.height();
    const Ink stone(0xDDC69C);
    p.box(-2, 0, w + 4, h)
        .fill(Paint::linear(0, 0, 0, h, {{0, Ink(0xC4A67C)}, {0.2, stone}, {1, Ink(0xC9AC82)}}));
    double y = 4;
    // Rows grow taller towards the viewer: 9, 12.2, 15.4 and so on. In a height of 150 this makes
    // eight rows, the last one cut off by the lower edge.
    for (int row = 0; y < h; ++row) {
        const double high = 9 + row * 3.2;
        // Divides the width and serves as a divisor for the seed, so it must not reach zero. That
        // limits the picture to a height of 532, where row 16 would begin.
        const int stones = 16 - row;  // larger towards the front
        for (int i = 0; i <= stones; ++i) {
            // The remainder gives the stone at the right edge the shade of the one at the left, as
            // they are halves of one stone in odd rows.
            const int seed = row * 40 + i % stones;
            const double wide = w / stones, x = wide * (i - (row % 2) * 0.5);
            const double shade = chance(seed);
            p.box(x + 1.2, y + 1, wide - 2.4, high - 2, 3)
                .fill(
                    (shade > 0.5 ? Ink(0xFFF2CE) : Ink(0x9A744C)).faded(0.16 + 0.2 * std::abs(shade - 0.5)));
            p.from(x + 3, y + 1.5).line(x + wide - 4, y + 1.5).stroke(Ink(0xFFF8E0, 0.5), 1.1);
            p.from(x, y + 1).line(x, y + high - 1).stroke(Ink(0x7A5838, 0.4), 1.5);
        }
        p.from(-2, y).line(w + 2, y).stroke(Ink(0x7A5838, 0.42), 1.6);
        y += high;
    }
}

/// The upper town stands on a lawn behind a wall of field stones.
void lawn(Painter& p) {
    const double w = p.width(), h = p.height(), wall = h - 34;
    const Ink grass(0x93B45C);
    p.box(-2, 8, w + 4, wall).fill(Paint::down(8, wall, Ink(0xB7C478), grass));
    for (int i = 0; i < 120; ++i) {
        // The roots of the grass end 4 above the wall, so the blades, which point upwards, do not
        // spring from the stones.
        const double x = w * chance(i), y = 12 + (wall - 16) * chance(i + 300);
        // Every ninth plant is a flower, 14 out of 120, and their two colours alternate. The
        // others are tufts of three blades from one root.
        if (i % 9 == 0)
            p.circle(x, y, 1.9).fill(i % 2 ? Ink(0xFFF6D0) : Ink(0xF7A0B0));
        else
            for (const double lean : {-2.0, 0.0, 2.0})
                p.from(x, y).line(x + lean, y - 6).stroke(grass.darker(0.3).faded(0.45), 1.3);
    }
    const Ink stone(0xB7A88C);
    p.box(-2, wall, w + 4, 36).fill(Paint::down(wall, h, stone, stone.darker(0.35)));
    for (int row = 0; row < 2; ++row)
        for (int i = 0; i <= 16; ++i) {
            const double wide = w / 16, x = wide * (i - row * 0.5), y = wall + 7 + row * 13;
            // The remainder makes the stones at both edges equally bright, and the 50 keeps the
            // seeds of the two rows apart.
            p.box(x + 1, y, wide - 2, 12, 4.5)
                .fillKeep(Paint::down(y, y + 12, stone.lighter(0.12 + 0.3 * chance(i % 16 + row * 50)),
                                      stone.darker(0.2)))
                .stroke(kLine.faded(0.55), 1.3);
        }
    // The coping comes after the stones and covers the upper edge of the wall, where the grass was
    // painted too far down.
    p.box(-2, wall - 3, w + 4, 9).fill(Paint::down(wall - 3, wall + 6, Ink(0xEFE3C6), Ink(0xB9A888)));
    p.from(-2, wall - 3).line(w + 2, wall - 3).stroke(kLine.faded(0.8), 1.8);
    p.from(-2, wall + 6).line(w + 2, wall + 6).stroke(kLine.faded(0.6), 1.4);
}

void water(Painter& p) {
    const double w = p.width(), h = p.height();
    p.box(-2, 0, w + 4, h)
        .fill(Paint::linear(
            0, 0, 0, h,
            {{0, Ink(0xE9DDB6)}, {0.16, Ink(0x8FC4BE)}, {0.6, Ink(0x4F9AA4)}, {1, Ink(0x2F7286)}}));
    for (int i = 0; i < 64; ++i) {
        // The further down a wave lies, the longer and thicker it can be, which makes the lower
        // water seem nearer.
        const double deep = chance(i + 700), y = 6 + (h - 10) * deep, x = w * chance(i),
                     wide = 12 + 40 * deep * chance(i + 90);
        for (const double turn : {0.0, -w, w})  // what leaves on one side comes in on the other
            p.from(x + turn, y)
                .curve(x + turn + wide * 0.3, y - 2.4, x + turn + wide * 0.7, y - 2.4, x + turn + wide, y)
                .stroke(i % 3 ? Ink(0xF4FFF4, 0.4) : Ink(0x1E5468, 0.35), 1.2 + deep * 1.4);
    }
}

void balustrade(Painter& p) {
    const double w = p.width(), h = p.height();
    const Ink stone(0xE6DAC0);
    const auto slab = [&](double y, double high, double light) {
        p.box(-3, y, w + 6, high)
            .fillKeep(Paint::down(y, y + high, stone.lighter(light), stone.darker(0.28)))
            .stroke(kLine, 2);
    };
    for (int i = 0; i < 4; ++i) {  // carved panels
        const double x = w * (i + 0.5) / 4;
        p.box(x - 26, 24, 52, 26, 3)
            .fillKeep(Paint::down(24, 50, stone.darker(0.12), stone.darker(0.3)))
            .stroke(kLine, 1.8);
        for (const double side : {-1.0, 1.0})
            p.from(x, 43)
                .curve(x + side * 9, 45, x + side * 17, 40, x + side * 13, 33)
                .curve(x + side * 9, 28, x + side * 4, 35, x + side * 9, 37)
                .stroke(stone.darker(0.55).faded(0.8), 2);
    }
    // Upper and lower rail meet the panels at 24 and 50. The sides of their outlines fall outside
    // the picture.
    slab(14, 10, 0.5);
    slab(50, h, 0.2);
    // Posts stand at the edges as well as between the panels. Each edge shows half a post, which
    // the next copy completes.
    for (int i = 0; i <= 4; ++i) {
        const double x = w * i / 4;
        p.box(x - 7, 12, 14, h, 2)
            .fillKeep(Paint::linear(x - 7, 0, x + 7, 0, {{0, stone.lighter(0.5)}, {1, stone.darker(0.35)}}))
            .stroke(kLine, 2);
        p.circle(x, 8, 7)
            .fillKeep(Paint::radial(x - 2, 5, 9, {{0, stone.lighter(0.7)}, {1, stone.darker(0.25)}}))
            .stroke(kLine, 1.8);
    }
}

// --- what stands about ------------------------------------------------------------------------------------

template <int kind>
void house(Painter& p) {
    // The template argument picks the tiles and the bays from these two lists, so both need an
    // entry for each kind registered below.
    constexpr Ink kTiles[] = {0x5E7482, 0xA8624A, 0x6E8A5E};
    constexpr std::string_view kBays[] = {"wdw", "wod", "dww"};
    const HouseLook look{kTiles[kind], Ink(0xF2E2BC), Ink(0x8A5A3A), Ink(0xD8B878)};
    groundShadow(p, 85, 144, 80);
    const double y = floorWithRoof(p, 85, 144, 56, 46, kBays[kind], look, 38);
    // Only the second house gets an upper storey. It stands on the height returned for the ground
    // floor.
    if constexpr (kind == 1) floorWithRoof(p, 85, y, 32, 24, "ww", look, 28);
}

void lampPost(Painter& p) {
    groundShadow(p, 40, 128, 18, 0.3);
    p.box(37, 22, 6, 106, 2)
        .fillKeep(Paint::linear(37, 0, 43, 0, {{0, Ink(0xC0583E)}, {1, Ink(0x6E2A20)}}))
        .stroke(kLine, 1.8);
    p.box(30, 120, 20, 9, 2).fillKeep(Ink(0xCFC0A4)).stroke(kLine, 1.8);
    p.from(14, 26).curve(26, 18, 54, 18, 66, 26).strokeKeep(kLine, 7).stroke(Ink(0xC0583E), 3.6);
    // The lanterns hang at the ends of the arm, 25 to either side of the post, and are drawn over
    // it.
    for (const double x : {15.0, 65.0}) lantern(p, x, 26, 30);
    finial(p, 40, 22, 13);
}

void stall(Painter& p) {
    groundShadow(p, 75, 112, 70);
    for (const double x : {20.0, 130.0}) p.box(x - 3, 34, 6, 78).fillKeep(Ink(0x9A6A3E)).stroke(kLine, 1.6);
    p.box(14, 74, 122, 34, 3).fillKeep(Paint::down(74, 108, Ink(0xC9905A), Ink(0x7E4E2C))).stroke(kLine, 2);
    constexpr Ink kWares[] = {0xF08A3A, 0xE5484A, 0xF7D25A, 0x7CB84E};
    // Three fruits of each of the four wares, so i / 3 runs from 0 to 3. Changing the count means
    // changing the list too.
    for (int i = 0; i < 12; ++i)
        p.circle(26 + i * 9, 71 - (i % 2) * 5, 6)
            .fillKeep(Paint::radial(24 + i * 9, 68 - (i % 2) * 5, 9,
                                    {{0, kWares[i / 3].lighter(0.45)}, {1, kWares[i / 3]}}))
            .stroke(kLine, 1.2);
    for (int i = 0; i < 8; ++i) {
        // The lower ends are 17 apart and 17 wide, so the strips of the awning meet there edge to
        // edge.
        const double x = 7 + i * 17;
        p.from(x + 5 - i * 0.7, 14)
            .line(x + 22 - i * 1.9, 14)
            .line(x + 17, 38)
            .curve(x + 14, 45, x + 3, 45, x, 38)
            .close();
        p.fillKeep(Paint::down(14, 44, i % 2 ? Ink(0xFFF4DC) : Ink(0xE8684A),
                               i % 2 ? Ink(0xE4D0A8) : Ink(0xB03A2C)))
            .stroke(kLine, 1.5);
    }
}

void bridge(Painter& p) {
    const double w = p.width(), h = p.height();
    const Ink stone(0xDCCDAE);
    p.from(0, h)
        .line(0, h * 0.62)
        .curve(w * 0.26, h * 0.56, w * 0.34, h * 0.26, w * 0.5, h * 0.26)
        .curve(w * 0.66, h * 0.26, w * 0.74, h * 0.56, w, h * 0.62)
        .line(w, h);
    // The opening is cut into the same outline instead of being painted on, so whatever lies
    // behind the bridge shows through the arch.
    p.line(w * 0.74, h).curve(w * 0.72, h * 0.48, w * 0.28, h * 0.48, w * 0.26, h).close();
    p.fillKeep(Paint::down(h * 0.26, h, stone.lighter(0.35), stone.darker(0.32))).stroke(kLine, 2.6);
    for (int i = 0; i <= 12; ++i) {
        // Posts follow the deck from 0.6 of the height at the ends to 0.25 in the middle. The
        // shortened pi keeps the sine from turning negative, for which a power of 1.6 has no real
        // value.
        const double part = i / 12.0, rise = std::pow(std::sin(part * 3.14159), 1.6),
                     x = w * (0.02 + 0.96 * part), y = h * (0.6 - 0.35 * rise);
        p.box(x - 4, y - h * 0.17, 8, h * 0.2, 2)
            .fillKeep(Paint::linear(x - 4, 0, x + 4, 0, {{0, stone.lighter(0.6)}, {1, stone.darker(0.3)}}))
            .stroke(kLine, 1.7);
        p.circle(x, y - h * 0.19, 5).fillKeep(stone.lighter(0.5)).stroke(kLine, 1.5);
        // The last post has no neighbour for a rail to run to.
        if (i == 12) break;
        // Repeats the curve used for y, one post further on. Both must change together, or the
        // rails miss the posts.
        const double next = (i + 1) / 12.0, to = h * (0.6 - 0.35 * std::pow(std::sin(next * 3.14159), 1.6));
        for (const double rail : {0.13, 0.05})
            p.from(x + 4, y - h * rail)
                .line(w * (0.02 + 0.96 * next) - 4, to - h * rail)
                .strokeKeep(kLine, 6)
                .stroke(stone.lighter(0.25), 3);
    }
}

void junk(Painter& p) {
    const double foot = 226;
    blob(p, 150, foot + 4, 150, 10, Ink(0x14404E, 0.5));
    struct Sail {
        double x, y, wide, high;
    };
    // The smaller sail comes first, so the large one lies in front where they meet.
    for (const auto& [x, top, wide, high] : {Sail{206, 50, 58, 112}, {122, 16, 92, 152}}) {
        p.from(x, top - 10).line(x, foot - 40).strokeKeep(kLine, 7).stroke(Ink(0x9A6A3E), 4);
        p.from(x - wide * 0.5, top + 8)
            .curve(x - wide * 0.2, top - 6, x + wide * 0.3, top - 4, x + wide * 0.5, top + 16)
            .curve(x + wide * 0.66, top + high * 0.5, x + wide * 0.6, top + high * 0.8, x + wide * 0.5,
                   top + high)
            .line(x - wide * 0.52, top + high * 0.94)
            .curve(x - wide * 0.4, top + high * 0.6, x - wide * 0.4, top + high * 0.3, x - wide * 0.5,
                   top + 8)
            .close();
        // Limits the clip to this sail. The battens are drawn far too long on purpose and cut off
        // at its curved edges.
        p.save();
        p.fillKeep(Paint::linear(x - wide / 2, 0, x + wide / 2, 0,
                                 {{0, Ink(0xF8D9A0)}, {0.5, Ink(0xE8A05A)}, {1, Ink(0xC06A3A)}}))
            .strokeKeep(kLine, 2.6)
            .clip();
        for (int batten = 1; batten < 6; ++batten)
            p.from(x - wide, top + high * batten / 6 - 2)
                .line(x + wide, top + high * batten / 6 + 3)
                .stroke(Ink(0x7A3E26, 0.8), 2.4);
        p.restore();
    }
    p.from(16, foot - 62)
        .line(54, foot - 62)
        .curve(66, foot - 42, 84, foot - 38, 110, foot - 38)
        .line(232, foot - 38)
        .curve(252, foot - 42, 266, foot - 52, 286, foot - 72)
        .curve(284, foot - 30, 262, foot, 236, foot)
        .line(70, foot)
        .curve(40, foot, 24, foot - 26, 16, foot - 62)
        .close();
    p.fillKeep(Paint::down(foot - 70, foot, Ink(0xB4683E), Ink(0x5E2E22))).stroke(kLine, 2.6);
    for (const double y : {-26.0, -14.0})
        p.from(40, foot + y).line(262, foot + y).stroke(Ink(0x3A1C18, 0.6), 2);
    p.from(30, foot - 48)
        .curve(66, foot - 30, 90, foot - 30, 110, foot - 30)
        .line(236, foot - 30)
        .curve(252, foot - 32, 266, foot - 44, 280, foot - 58)
        .stroke(kGold.darker(0.08), 3.4);
    p.circle(252, foot - 36, 6).fillKeep(Ink(0xFFFFFF)).strokeKeep(kLine, 1.6).stroke(kLine, 1);
    p.circle(253.5, foot - 36, 2.6).fill(kLine);
}

void lotus(Painter& p) {
    const Ink leaf(0x5FA05E);
    struct Leaf {
        double x, y, r;
    };
    for (const auto& [x, y, r] :
         {Leaf{30, 44, 24}, {78, 52, 28}, {122, 44, 23}, {56, 62, 22}, {104, 64, 22}}) {
        p.ellipse(x, y, r, r * 0.42)
            .fillKeep(Paint::radial(x - r * 0.3, y - r * 0.15, r * 1.4,
                                    {{0, leaf.lighter(0.35)}, {1, leaf.darker(0.3)}}))
            .stroke(kLine, 1.7);
        // Seven ribs, 0.9 radians apart, are flattened like the leaf itself and stop short of its
        // rim.
        for (int rib = 0; rib < 7; ++rib)
            p.from(x, y)
                .line(x + std::cos(rib * 0.9) * r * 0.8, y + std::sin(rib * 0.9) * r * 0.34)
                .stroke(leaf.darker(0.4).faded(0.5), 1);
    }
    for (const double x : {52.0, 100.0}) {
        const double y = x < 60 ? 36 : 42;
        // Outer petals first and the upright one last, so that it lies in front.
        for (const double turn : {-58.0, 58.0, -30.0, 30.0, 0.0}) {
            // Each petal is drawn upright around the origin and then placed and turned. Without
            // the restore the turns would add up from petal to petal.
            p.save();
            p.move(x, y + 8);
            p.turn(turn);
            p.from(0, 0).curve(-8, -8, -6, -18, 0, -25).curve(6, -18, 8, -8, 0, 0).close();
            p.fillKeep(Paint::down(-25, 0, Ink(0xF27AA0), Ink(0xFFF0F2))).stroke(kLine, 1.3);
            p.restore();
        }
    }
}

/// A board of dark wood for the name of a building.
void nameplate(Painter& p) {
    const double w = p.width(), h = p.height();
    // The cords reach to 8 and the board starts at 6, so it covers their lower ends.
    for (const double x : {w * 0.2, w * 0.8}) p.from(x, 0).line(x, 8).strokeKeep(kLine, 4).stroke(kGold, 1.8);
    p.box(2, 6, w - 4, h - 8, 5)
        .shadow(0, 2, 3, Ink(0x1A0E0A, 0.5))
        .fillKeep(Paint::down(6, h, Ink(0x7A2A22), Ink(0x471512)))
        .strokeKeep(kLine, 4)
        .stroke(Paint::down(6, h, kGold.lighter(0.25), kBronze), 2);
}

void jetty(Painter& p) {
    const double w = p.width();
    // Six piles spread evenly from 14 to w - 22. They start at 14, behind the deck that is drawn
    // over them from 8 to 26.
    for (int i = 0; i < 6; ++i)
        p.box(14 + i * (w - 36) / 5, 14, 9, 62, 2)
            .fillKeep(Paint::down(14, 76, Ink(0x8A5A38), Ink(0x3E2A24)))
            .stroke(kLine, 1.8);
    p.box(2, 8, w - 4, 18, 2).fillKeep(Paint::down(8, 26, Ink(0xD8A56C), Ink(0x8A5A38))).stroke(kLine, 2.2);
    for (int i = 1; i < 16; ++i) p.from(w * i / 16, 9).line(w * i / 16, 20).stroke(kLine.faded(0.5), 1.3);
    for (const double x : {20.0, w - 22})
        p.box(x - 5, -2, 10, 16, 3).fillKeep(Ink(0xA87448)).stroke(kLine, 1.8);
}

/// A hillock in the water, with room for a house.
void island(Painter& p) {
    const double w = p.width(), h = p.height();
    blob(p, w / 2, h * 0.78, w * 0.5, h * 0.2, Ink(0x14404E, 0.5));
    p.from(4, h * 0.74)
        .curve(w * 0.1, h * 0.2, w * 0.32, 3, w * 0.5, 3)
        .curve(w * 0.7, 3, w * 0.9, h * 0.24, w - 4, h * 0.74)
        .curve(w * 0.8, h * 0.96, w * 0.2, h * 0.96, 4, h * 0.74)
        .close();
    p.fillKeep(Paint::linear(
                   0, 0, 0, h,
                   {{0, Ink(0xB7C478)}, {0.55, Ink(0x86A854)}, {0.72, Ink(0xD8C49A)}, {1, Ink(0xA88E68)}}))
        .stroke(kLine, 2.2);
}

/// The stone edge where the street ends at the harbour.
void quay(Painter& p) {
    const Ink stone(0xCDBE9E);
    p.box(-2, 0, 38, p.height())
        .fillKeep(
            Paint::linear(0, 0, 36, 0, {{0, stone.lighter(0.35)}, {0.7, stone}, {1, stone.darker(0.45)}}))
        .stroke(kLine, 2.2);
    for (int i = 0; i < 9; ++i)
        p.from(0, 6 + i * (16 + i * 2.2))
            .line(36, 6 + i * (16 + i * 2.2))
            .stroke(stone.darker(0.5).faded(0.7), 1.6);
}

void shrub(Painter& p) {
    groundShadow(p, 45, 56, 40, 0.2);
    crown(p, {{22, 42, 15}, {66, 42, 16}, {44, 32, 19}, {44, 46, 16}}, Ink(0x86B04E), 17);
    for (int i = 0; i < 7; ++i)
        p.star(16 + i * 10, 30 + 14 * chance(i + 3), 4, 2, 5).fill(i % 2 ? Ink(0xFFF4E0) : Ink(0xF58AA0));
}

// --- what moves --------------------------------------------------------------------------------------------

void craneBody(Painter& p) {
    p.from(2, 16)
        .line(20, 14)
        .curve(30, 8, 38, 9, 46, 12)
        .curve(54, 13, 60, 8, 68, 8)
        .line(76, 10)
        .line(68, 12)
        .curve(60, 13, 54, 18, 44, 19)
        .curve(32, 22, 24, 18, 2, 16)
        .close();
    p.fillKeep(Ink(0xFFFFFF)).stroke(Ink(0x4A5A68), 1.4);
    p.circle(68, 9, 2.6).fill(Ink(0xE5402E));
}
void craneWing(Painter& p) {
    p.from(8, 62)
        .curve(2, 40, 10, 14, 30, 2)
        .curve(34, 16, 44, 26, 48, 40)
        .curve(50, 50, 46, 58, 40, 62)
        .close();
    // The step from dark to white takes only 0.08 of the length, which gives the wing a clearly
    // marked dark tip.
    p.fillKeep(Paint::linear(
                   24, 0, 30, 62,
                   {{0, Ink(0x3A4652)}, {0.38, Ink(0x4A5866)}, {0.46, Ink(0xFFFFFF)}, {1, Ink(0xF2F6FA)}}))
        .stroke(Ink(0x4A5A68), 1.4);
    for (const double x : {18.0, 26.0, 34.0}) p.from(x, 56).line(x + 3, 26).stroke(Ink(0x8A9AA8, 0.6), 1.1);
}
// A radius of 29 around the centre leaves a margin of 1 in the 60 by 60 picture.
void puff(Painter& p) { blob(p, 30, 30, 29, 29, Ink(0xF6EEE0, 0.7)); }
void mist(Painter& p) {
    // Centres are 50 apart and each blob reaches 58, so they merge into one band. Every other one
    // sits 7 lower, to make it uneven.
    for (int i = 0; i < 5; ++i) blob(p, 50 + i * 50, 25 + 7 * (i % 2), 58, 19, kHaze.faded(0.5));
}
void hangingLantern(Painter& p) { lantern(p, 24, 0, 34); }
void rope(Painter& p) {
    // Both ends are at a height of 3, so ropes hung side by side connect. The curve does not reach
    // its control points: at a height of 30 it sags to 21.75.
    p.from(0, 3)
        .curve(p.width() * 0.25, p.height() - 2, p.width() * 0.75, p.height() - 2, p.width(), 3)
        .strokeKeep(kLine, 3)
        .stroke(Ink(0xB4573A), 1.6);
}
void smallBoat(Painter& p) {
    p.from(4, 34)
        .curve(20, 46, 40, 48, 70, 48)
        .curve(100, 48, 120, 46, 136, 32)
        .curve(128, 58, 112, 62, 92, 62)
        .line(44, 62)
        .curve(22, 62, 10, 54, 4, 34)
        .close();
    p.fillKeep(Paint::down(34, 62, Ink(0xB4784A), Ink(0x5E3624))).stroke(kLine, 2.2);
    p.from(38, 47).curve(38, 14, 94, 14, 94, 47).close();
    p.fillKeep(Paint::down(18, 47, Ink(0xE4C88A), Ink(0xA87E4A))).stroke(kLine, 2.2);
    // The comparison counts as 0 or 1, so the two middle ribs reach 2 higher, to 23, under the
    // canopy whose top is at 22.25.
    for (int rib = 1; rib < 5; ++rib)
        p.from(38 + rib * 11, 46)
            .line(38 + rib * 11, 25 - 2 * (rib == 2 || rib == 3))
            .stroke(Ink(0x7A5430, 0.7), 1.6);
    lantern(p, 120, 12, 19);
}

// Ties each name to a size and a painter. Painters with fixed coordinates, such as the trees and
// boats, do not adapt when a size here changes.
const Places registered = {
    {"city/sky", {740, 360}, sky},
    {"city/cloud", {180, 60}, cloud},
    {"city/mountain_1", {450, 190}, mountains<0>},
    {"city/mountain_2", {450, 190}, mountains<1>},
    {"city/mountain_3", {450, 190}, mountains<2>},
    {"city/mountain_4", {450, 190}, mountains<3>},
    {"city/farwall", {300, 110}, farWall},
    {"city/fargate", {320, 330}, farGate},
    {"city/farpalace", {660, 340}, farPalace},
    {"city/farpagoda", {140, 330}, farPagoda},
    {"city/farroofs", {460, 140}, farRoofs},
    {"city/plum", {180, 200}, plumTree},
    {"city/tree", {180, 200}, oldTree},
    {"city/willow", {180, 200}, willow},
    {"city/pine", {180, 200}, pineTree},
    {"city/bamboo", {140, 200}, bamboo},
    {"city/street", {500, 150}, street},
    {"city/lawn", {500, 150}, lawn},
    {"city/water", {500, 240}, water},
    {"city/balustrade", {250, 70}, balustrade},
    {"city/house_1", {170, 156}, house<0>},
    {"city/house_2", {170, 156}, house<1>},
    {"city/house_3", {170, 156}, house<2>},
    {"city/lamppost", {80, 136}, lampPost},
    {"city/stall", {150, 122}, stall},
    {"city/bridge", {420, 170}, bridge},
    {"city/junk", {300, 240}, junk},
    {"city/lotus", {152, 84}, lotus},
    {"city/nameplate", {122, 40}, nameplate},
    {"city/jetty", {260, 80}, jetty},
    {"city/island", {420, 96}, island},
    {"city/quay", {36, 240}, quay},
    {"city/shrub", {90, 66}, shrub},
    {"city/crane", {80, 28}, craneBody},
    {"city/cranewing", {52, 64}, craneWing},
    {"city/puff", {60, 60}, puff},
    {"city/mist", {300, 60}, mist},
    {"city/lantern", {48, 52}, hangingLantern},
    {"city/rope", {260, 30}, rope},
    {"city/boat", {142, 68}, smallBoat},
};

}  // namespace

}  // namespace art
