/*
 * Paints the backdrop of the city, from sky and mountains to distant walls, towers and roofs, each
 * as a picture of its own. The table at the end ties a name and a size to the function that paints
 * it. The painters share no changing state: variety comes from chance(), which depends on its seed
 * alone, so a picture looks the same each time. Buildings rise from the bottom edge, as
 * floorWithRoof() returns the height at which the next storey starts. Later strokes cover earlier
 * ones, so the order within a painter matters.
 */
#include "art/Architecture.h"
#include "art/PlaceArt.h"
#include "art/city/CityLight.h"

// The sky over the city, and what lies far away.
namespace art {

namespace {

using namespace palette;

void sky(Painter& p) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h)
        .fill(Paint::linear(
            0, 0, 0, h * 0.8,
            {{0, Ink(0x4F93BE)}, {0.35, Ink(0x8FC3CC)}, {0.7, Ink(0xF3E2B8)}, {1, Ink(0xFCD9A0)}}));
    // Glow and disc share this centre, (488.4, 97.2) in a picture of 740 by 360, with radii of 252
    // and 18. The glow fades to nothing at its rim, so no edge shows.
    const double x = w * 0.66, y = h * 0.27;
    p.circle(x, y, h * 0.7)
        .fill(Paint::radial(x, y, h * 0.7,
                            {{0, Ink(0xFFF4C8, 0.85)}, {0.25, Ink(0xFFE9A8, 0.45)}, {1, Ink(0xFFE0A0, 0)}}));
    p.circle(x, y, h * 0.05)
        .fill(Paint::radial(x, y, h * 0.05,
                            {{0, Ink(0xFFFFF4)}, {0.8, Ink(0xFFFBE0)}, {1, Ink(0xFFF6CC, 0.6)}}));
    for (int i = 0; i < 9; ++i) {
        // The offsets 20 and 40 keep the three series of seeds apart as long as there are fewer
        // than 20 clouds.
        const double cx = w * chance(i), cy = h * (0.06 + 0.36 * chance(i + 20)),
                     wide = w * (0.06 + 0.1 * chance(i + 40));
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
    // Fractions of the picture. At 180 by 60 the third puff sits at (86.4, 25.8), and its white
    // blob reaches 43.2 sideways and 25.2 up and down.
    constexpr Puff kPuffs[] = {{0.16, 0.66, 0.1},  {0.3, 0.56, 0.15},  {0.48, 0.43, 0.2},
                               {0.67, 0.54, 0.16}, {0.83, 0.66, 0.11}, {0.5, 0.62, 0.17}};
    for (const auto& [x, y, r] : kPuffs) blob(p, w * x, h * y, w * r * 1.2, h * r * 2.1, Ink(0xFFFFFF, 0.75));
    for (const auto& [x, y, r] : kPuffs) blob(p, w * x, h * (y + 0.16), w * r, h * r, Ink(0xF2D9C0, 0.35));
}

/// One long range in the mist, drawn piece by piece so that the pieces join.
void mountainRange(Painter& p, int piece) {
    constexpr double w = 450, h = 190;  // of a piece, half its size in the city
    // The outline is a function of the position in the whole range, so x = 450 in one piece and x
    // = 0 in the next give the same height.
    const double start = piece * w;
    // Foot and height are shares of h, while spread is the width of the slot that holds one peak.
    struct Layer {
        double foot, height, spread;
        Ink ink;
        int seed;
    };
    constexpr Layer kLayers[] = {{0.84, 0.78, 104, Ink(0xA3C0C6), 3},
                                 {0.93, 0.6, 82, Ink(0x78A5A8), 11},
                                 {1.0, 0.4, 58, Ink(0x5A8F84), 23}};
    for (const Layer& layer : kLayers) {
        // Steep karst peaks, each a bell of its own; the outline is the highest of them.
        const auto outline = [&](double x) {
            double top = 0.12 + 0.05 * std::sin(x / layer.spread * 0.7 + layer.seed);
            // Five slots are enough: a peak further off is at least 2.2 spreads away and at most
            // 0.66 wide, which leaves practically nothing of it.
            const int near = static_cast<int>(std::floor(x / layer.spread));
            for (int peak = near - 2; peak <= near + 2; ++peak) {
                const double at = (peak + 0.2 + 0.6 * chance(peak * 3 + layer.seed)) * layer.spread;
                const double high = 0.28 + 0.72 * chance(peak * 5 + layer.seed * 7);
                const double wide = layer.spread * (0.36 + 0.3 * chance(peak * 11 + layer.seed));
                // At a distance of one width the peak has dropped to about 0.37 of its height; the
                // exponent 2.6 makes flanks steeper than a plain bell curve would.
                const double far = std::abs(x - at) / wide;
                top = std::max(top,
                               high * std::exp(-std::pow(far, 2.6)) * (1 - 0.03 * std::sin(x * 0.9 + peak)));
            }
            return h * layer.foot - top * h * layer.height;
        };
        p.from(-4, h);
        for (double x = -4; x <= w + 4; x += 1.5) p.line(x, outline(start + x));
        p.line(w + 4, h).close();
        p.save();
        p
            .fillKeep(Paint::linear(
                0, h * (layer.foot - layer.height), 0, h * layer.foot,
                {{0, layer.ink.darker(0.12)}, {0.5, layer.ink.mixed(kHaze, 0.35)}, {1, kHaze.faded(0.92)}}))
            .clip();
        // Sunlit flanks: strokes that follow the slope, on the side of the light.
        for (double x = -4; x < w + 4; x += 3.2) {
            // Since y grows downwards, a negative slope means rock rising to the right. That flank
            // faces left and gets the light stroke, the others a dark one.
            const double y = outline(start + x), slope = outline(start + x + 2) - y;
            const double deep =
                h * layer.height * (0.1 + 0.16 * chance(static_cast<int>(start + x) + layer.seed));
            p.from(x, y).line(x + (slope > 0 ? 2.4 : -1.6), y + deep);
            p.stroke(slope < 0 ? Ink(0xFFF3D0, 0.13) : layer.ink.darker(0.45).faded(0.1), 2.2);
        }
        p.restore();
        for (int i = -1; i < 5; ++i) {
            // Bank 4 of piece 0 and bank 0 of piece 1 both get seed 4 and land on the same spot of
            // the range, so a bank cut by the seam continues.
            const int seed = piece * 4 + i;  // a bank of mist may belong to two pieces
            blob(p, (i + chance(seed * 13 + layer.seed)) * w / 4, h * (layer.foot - 0.06 * chance(seed)), 78,
                 11, kHaze.faded(0.62));
        }
    }
}
// Turns the piece number into a separate function with the signature that the table's other
// painters have.
template <int piece>
void mountains(Painter& p) {
    mountainRange(p, piece);
}

// Only the tiles vary from building to building. The outline takes more haze than the surfaces,
// 0.42 against 0.34, which keeps it soft.
HouseLook distant(Ink tiles) {
    const double far = 0.34;
    return {tiles.mixed(kHaze, far), Ink(0xEFDDB6).mixed(kHaze, far), Ink(0xA8503C).mixed(kHaze, far),
            kGold.mixed(kHaze, far), kSceneryLine.mixed(kHaze, 0.42)};
}

void farWall(Painter& p) {
    const double w = p.width(), h = p.height();
    const Ink stone = Ink(0xB9A78A).mixed(kHaze, 0.3);
    p.box(-4, 14, w + 8, h).fill(Paint::down(14, h, stone.lighter(0.12), stone.mixed(kHaze, 0.5)));
    for (int row = 0; row < 6; ++row)
        for (int brick = 0; brick <= 12; ++brick)
            p.from(brick * 25 + (row % 2) * 12.5, 22 + row * 14)
                .line(brick * 25 + (row % 2) * 12.5, 36 + row * 14)
                .stroke(stone.darker(0.3).faded(0.28), 1);
    for (int row = 0; row < 6; ++row)
        p.from(-4, 22 + row * 14).line(w + 4, 22 + row * 14).stroke(stone.darker(0.3).faded(0.35), 1);
    // Twelve battlements at steps of 25 fill the width of 300 exactly, so the rhythm carries on in
    // a copy set beside it.
    for (int i = 0; i < 12; ++i)
        p.box(i * 25 + 4, 2, 15, 16).fillKeep(stone.lighter(0.25)).stroke(stone.darker(0.45).faded(0.6), 1.3);
    p.from(-4, 17).line(w + 4, 17).stroke(stone.darker(0.45).faded(0.6), 1.6);
}

void farGate(Painter& p) {
    const double x = p.width() / 2, foot = p.height();
    const Ink stone = Ink(0xAF9C80).mixed(kHaze, 0.28);
    const HouseLook look = distant(Ink(0x3C7A84));
    p.from(x - 150, foot).line(x - 132, foot - 130).line(x + 132, foot - 130).line(x + 150, foot).close();
    p.fillKeep(Paint::down(foot - 130, foot, stone.lighter(0.2), stone.darker(0.1)))
        .stroke(kSceneryLine.faded(0.55), 2);
    for (int i = 0; i < 11; ++i)
        p.box(x - 132 + i * 24.6, foot - 144, 15, 16)
            .fillKeep(stone.lighter(0.28))
            .stroke(kSceneryLine.faded(0.45), 1.4);
    p.from(x - 30, foot).line(x - 30, foot - 56).arc(x, foot - 56, 30, 180, 360).line(x + 30, foot).close();
    p.fillKeep(Paint::down(foot - 86, foot, Ink(0x6A4A3A), Ink(0xC99A62)))
        .stroke(kSceneryLine.faded(0.55), 2.4);
    // Each call stands on the height returned by the one before, so the storeys must be built from
    // the bottom up.
    double y = floorWithRoof(p, x, foot - 136, 98, 42, "wwwww", look, 40);
    y = floorWithRoof(p, x, y, 72, 30, "wwww", look, 48);
    finial(p, x, y + 2, 20, look.trim);
}

void farPalace(Painter& p) {
    const double x = p.width() / 2, foot = p.height();
    const HouseLook gold = distant(Ink(0xD8A040)), blue = distant(Ink(0x3E7CA0));
    for (const double side : {-1.0, 1.0}) {
        stoneBase(p, x + side * 226, foot, 92, 18);
        double y = floorWithRoof(p, x + side * 226, foot - 18, 70, 40, "wwdww", blue, 40);
        y = floorWithRoof(p, x + side * 226, y, 42, 26, "www", blue, 36);
        finial(p, x + side * 226, y + 2, 15, gold.trim);
        p.box(x + side * 118 - 40, foot - 52, 80, 52)
            .fillKeep(Ink(0xD8A888).mixed(kHaze, 0.3))
            .stroke(kSceneryLine.faded(0.5), 1.6);
        tiledRoof(p, x + side * 118, foot - 50, 52, 18, 40, gold);
    }
    stoneBase(p, x, foot, 150, 20);
    // Stands on the first base, which is 20 high. With its own 18 the hall begins at foot - 38.
    stoneBase(p, x, foot - 20, 128, 18, 34);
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
    // From the lowest storey to the sixth the width argument shrinks from 40 to 19. The extra 2
    // lifts each storey slightly above the height returned.
    for (int floor = 0; floor < 6; ++floor)
        y = floorWithRoof(p, x, y, 40 - floor * 4.2, 28 - floor, "ww", look, 25 - floor) - 2;
    p.from(x, y + 4).line(x, y - 34).stroke(look.trim.darker(0.2), 3);
    for (int ring = 0; ring < 4; ++ring)
        p.ellipse(x, y - 4 - ring * 7, 7 - ring * 1.3, 2.6)
            .fillKeep(look.trim)
            .stroke(kSceneryLine.faded(0.5), 1);
}

void farRoofs(Painter& p) {
    const double w = p.width(), foot = p.height();
    constexpr Ink kTiles[] = {0x4A7482, 0x7A6A62, 0xA8624A, 0x5E7A5A, 0x6A6484};
    for (int row = 0; row < 3; ++row) {
        const double ground = foot - 54 + row * 28;
        for (int i = 0; i < 7; ++i) {
            const int seed = row * 31 + i * 7;
            const double x = w * (i + 0.5 + (row % 2) * 0.25 - 0.12 + 0.16 * chance(seed)) / 7,
                         half = 22 + 9 * chance(seed + 1);
            // Leaves out houses whose roofs would be cut by the picture's edge. The others stay as
            // they are, because chance() has no running state.
            if (x < half * 1.5 || x > w - half * 1.5) continue;
            floorWithRoof(p, x, ground, half, 24 + 12 * chance(seed + 2), "ww",
                          distant(kTiles[(seed + i) % 5]), 22 + 6 * chance(seed + 3));
        }
    }
}

// The mountain names count from 1 but the template argument from 0. Their size must match the
// constants in mountainRange().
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
};

}  // namespace

}  // namespace art
