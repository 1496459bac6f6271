/*
 * Paints the background of a battle, 1480 by 720 points, in one of seven landscapes. The
 * battlefield function picks a Field, a row of colours, a sun position and a scene method, and a
 * FieldPainter paints the shared layers from back to front, calling the scene method between the
 * floor and the dark rim. Scenes combine pictures registered elsewhere, fetched by name, with
 * walls, fires and trees drawn here. All random spread comes from one seeded row of numbers, so a
 * draw added or removed early on shifts everything scattered after it.
 */
#include "art/combat/BattlefieldArt.h"

#include <array>
#include <cmath>

#include "art/Architecture.h"
#include "art/PlaceArt.h"

namespace art {

namespace {

using namespace palette;

// The y axis points down: the land runs from 268 at the horizon to 720 at the viewer's feet.
constexpr double kWidth = 1480, kHeight = 720, kHorizon = 268;

// Named ahead because Field holds a pointer to one of its methods, while the class itself reads a
// Field.
class FieldPainter;

struct Field {
    // The table fills these by position, so their order must match its columns.
    Ink sky, haze, sun, hills, grass, earth;
    /// The hour's light over all that stands at the far edge.
    Ink dusk;
    double sunX, sunY;
    // The scene method, called on the painter at work through this pointer.
    void (FieldPainter::*furnish)();
    bool isPaved = false;
};

/// From the back to the front: sky, hills, ground, what stands at the far edge, and the shadow of the rim.
class FieldPainter {
public:
    // Both are kept by reference and must outlive the painter; the fields do so as constants.
    FieldPainter(Painter& painter, const Field& field) : p_(painter), f_(field) {}

    void paint() {
        sky();
        for (int range = 0; range < 3; ++range) hills(range);
        ground();
        // The floor is laid before the scene, so that walls, tents and trees stand on it rather
        // than under it.
        f_.isPaved ? paving() : grass();
        (this->*f_.furnish)();
        rim();
    }

    void outpost() {
        // The scene goes from far to near: small trees along the horizon first, large ones low at
        // the sides last.
        wood({"city/tree", "city/pine", "city/plum"});
        putPicture(p_, "campaign/camp", 1010, kHorizon + 4, 0.95);
        putPicture(p_, "campaign/general", 1190, kHorizon + 6, 0.9);
        palisade(860, kWidth);
        for (const double x : {900.0, 1110.0, 1300.0}) bannerPole(p_, x, kHorizon + 24, 130, Ink(0xE8B830));
        putPicture(p_, "city/plum", 250, kHorizon + 22, 0.85);
        putPicture(p_, "city/tree", 70, kHorizon + 80, 1.5);
        putPicture(p_, "city/plum", 1440, kHorizon + 100, 1.4);
        evening();
    }

    void autumnRoad() {
        for (int tree = 0; tree < 30; ++tree)
            maple(kWidth * (tree + any()) / 30, kHorizon + 4, 34 + 22 * any(), 0.45);
        // The share of haze falls from 0.45 to 0.12 to 0 as the maples come nearer.
        for (const double x : {230.0, 420.0, 1090.0, 1260.0}) maple(x, kHorizon + 20, 78 + 20 * any(), 0.12);
        maple(50, kHorizon + 96, 170, 0);
        maple(1440, kHorizon + 110, 180, 0);
        for (int leaf = 0; leaf < 110; ++leaf) {
            const auto [x, y, near] = anywhere();
            p_.ellipse(x, y, 2 + 5 * near, 1 + 2 * near)
                .fill(Ink(0xE8742A).mixed(kLacquer, any()).faded(0.7));
        }
    }

    void burningRiver() {
        // Haze at the top and sky at the bottom reverse the sky's own order, as a reflection
        // would. The strip covers the feet of the hills.
        p_.box(0, kHorizon - 62, kWidth, 70).fill(Paint::down(kHorizon - 62, kHorizon, f_.haze, f_.sky));
        for (int ripple = 0; ripple < 90; ++ripple)
            p_.box(kWidth * any(), kHorizon - 58 + 60 * any(), 20 + 60 * any(), 1.6).fill(f_.sun.faded(0.5));
        // Runs the given painting for each ship, since hulls and flames are painted in separate
        // passes. Larger ships sit lower on the water: size 0.35 is placed at about 235, size 0.7
        // at about 265.
        const auto eachShip = [](const auto& paint) {
            for (const auto& [x, size] : {std::pair{560.0, 0.35}, {930.0, 0.42}, {330.0, 0.6}, {1170.0, 0.7}})
                paint(x, kHorizon - 62 + size * 84, size);
        };
        eachShip([&](double x, double y, double size) { putPicture(p_, "city/junk", x, y, size); });
        for (const double x : {40.0, 110.0, 1400.0, 1460.0})
            putPicture(p_, "city/bamboo", x, kHorizon + 60 + 40 * any(), 1.2);
        evening();
        // The flames follow the dusk, which would dull them; the ships beneath have already been
        // darkened.
        eachShip([&](double x, double y, double size) {
            for (const double along : {-70.0, 10.0, 80.0})
                fire(x + along * size, y - 34 * size, (40 + 30 * any()) * size);
        });
    }

    void fortress() {
        constexpr double kTop = kHorizon - 84, kFoot = kHorizon + 10;
        const Ink stone(0x9A8C7C);
        const HouseLook look{.tiles = Ink(0x46505E)};
        // The towers come before the wall so that the battlements cover their feet.
        for (const auto& [x, half] : {std::pair{200.0, 56.0}, {740.0, 130.0}, {1280.0, 56.0}})
            floorWithRoof(p_, x, kTop, half, 46, half > 100 ? "wwdww" : "wow", look, 42);
        // The battlements, 25 wide with gaps of 13, stay in the path and are filled together with
        // the wall below, so one gradient serves both.
        for (double x = 4; x < kWidth; x += 38) p_.box(x, kTop - 14, 25, 16);
        p_.box(0, kTop, kWidth, kFoot - kTop)
            .fill(Paint::down(kTop, kFoot, stone.lighter(0.15), stone.darker(0.3)));
        // Six courses of 15, starting 4 below the top, end exactly at the foot, 94 points down.
        // Another wall height needs another count.
        for (int course = 0; course < 6; ++course)
            for (double x = course % 2 * -23; x < kWidth; x += 46)
                p_.box(x, kTop + 4 + course * 15, 46, 15)
                    .fillKeep(kInk.faded(0.12 * any()))
                    .stroke(kInk.faded(0.25), 1);
        // The angles 180 to 360 pass over the top, since y points down, and the two lines carry
        // the arch to the ground.
        p_.from(690, kFoot).arc(740, kFoot - 32, 50, 180, 360).line(790, kFoot).close();
        p_.fillKeep(Paint::down(kTop, kFoot, kLacquerDark.darker(0.4), kLacquerDark))
            .stroke(stone.darker(0.5), 7);
        for (int stud = 0; stud < 24; ++stud)
            p_.circle(705 + stud % 6 * 14, kFoot - 52 + stud / 6 * 14, 2).fill(kGold);
        for (const double x : {370.0, 520.0, 960.0, 1110.0}) pennant(p_, x, kTop + 2, 34, 70, kLacquer);
        p_.box(0, kFoot, kWidth, 46).fill(Paint::down(kFoot, kFoot + 46, kInk.faded(0.35), kInk.faded(0)));
        evening();
        // Lit after the dusk so that the fires stay bright.
        for (const double x : {90.0, 1390.0}) brazier(x, kHorizon + 100);
    }

    void nightCamp() {
        for (int star = 0; star < 70; ++star)
            p_.circle(kWidth * any(), 110 * any(), 0.5 + any()).fill(Ink(1, 1, 1, 0.7));
        wood({"city/pine", "city/pine", "city/tree"});
        for (const double x : {170.0, 420.0, 1060.0, 1310.0})
            putPicture(p_, "campaign/general", x, kHorizon + 6, 1.05);
        putPicture(p_, "campaign/camp", 740, kHorizon + 8, 1.1);
        // The two fences leave a gap of 260 points around the middle, where the camp stands and
        // two braziers mark the entrance.
        palisade(0, 610);
        palisade(870, kWidth);
        evening();
        for (const double x : {630.0, 850.0}) brazier(x, kHorizon + 30, 0.6);
        for (const double x : {90.0, 1390.0}) brazier(x, kHorizon + 100);
    }

    void snowyPass() {
        wood({"city/pine", "city/pine", "city/pine"});
        putPicture(p_, "campaign/camp", 300, kHorizon + 6, 0.95);
        palisade(120, 520);
        for (const double x : {170.0, 470.0}) bannerPole(p_, x, kHorizon + 24, 130, Ink(0x3F6594));
        for (const auto& [x, down, size] :
             {std::tuple{1080.0, 22, 0.8}, {1230.0, 34, 1.0}, {50.0, 90, 1.5}, {1430.0, 104, 1.6}})
            putPicture(p_, "city/pine", x, kHorizon + down, size);
        // Snow lies on all of it.
        p_.box(0, kHorizon - 120, kWidth, 240)
            .fill(Paint::linear(0, kHorizon - 120, 0, kHorizon + 120,
                                {{0, f_.haze.faded(0)}, {0.5, f_.haze.faded(0.5)}, {1, f_.haze.faded(0)}}));
        // The drifts come after that veil, as they are the whitest thing on the ground.
        for (int drift = 0; drift < 40; ++drift) {
            const auto [x, y, near] = anywhere();
            wash(x, y, 50 + 120 * near, 6 + 14 * near, Ink(1, 1, 1, 0.75), 0.2);
        }
    }

    void riverbank() {
        // The water reaches 4 points below this line's offset, to the horizon itself, so no strip
        // of hill shows between river and land.
        const double shore = kHorizon - 4;
        p_.box(0, shore - 56, kWidth, 60).fill(Paint::down(shore - 56, shore, f_.haze, Ink(0x5FA0AC)));
        for (int ripple = 0; ripple < 90; ++ripple)
            p_.box(kWidth * any(), shore - 52 + 54 * any(), 20 + 60 * any(), 1.6).fill(Ink(1, 1, 1, 0.45));
        for (const auto& [x, size] : {std::pair{480.0, 0.34}, {1010.0, 0.5}})
            putPicture(p_, "city/junk", x, shore - 56 + size * 84, size);
        for (const auto& [x, down, size] :
             {std::tuple{170.0, 20, 0.8}, {330.0, 14, 0.6}, {1180.0, 16, 0.7}, {1320.0, 26, 0.9}})
            putPicture(p_, "city/willow", x, kHorizon + down, size);
        for (const double x : {30.0, 90.0, 1400.0, 1460.0})
            putPicture(p_, "city/bamboo", x, kHorizon + 70 + 40 * any(), 1.3);
    }

private:
    /// From 0 to 1; the same row of numbers every time.
    double any() {
        // The unsigned product wraps at 32 bits, which is well defined and part of the method.
        seed_ = seed_ * 1664525 + 1013904223;
        // The lowest 8 bits repeat soonest in such a row and are dropped. The 24 that remain,
        // divided by 2 to the 24th, give 0 up to but not including 1.
        return (seed_ >> 8) / 16777216.0;
    }
    struct Spot {
        double x, y, near;
    };
    Spot anywhere() {
        // Depth is drawn first because the height depends on it and callers scale by it: 0 lies at
        // 284 near the horizon, 0.5 at 510, and close to 1 falls just past the lower edge.
        const double near = any();
        return {kWidth * any(), kHorizon + 16 + near * (kHeight - kHorizon), near};
    }
    // Paints a soft ellipse. The wide and high values are half its extent, and solid is the share
    // of the radius that keeps the full ink before it fades.
    void wash(double x, double y, double wide, double high, Ink ink, double solid = 0) {
        p_.save();
        p_.move(x, y);
        // Stretching a unit circle stretches its gradient too, so the fade follows the ellipse.
        // The restore keeps the scale from reaching later shapes.
        p_.scale(wide, high);
        p_.circle(0, 0, 1).fill(Paint::radial(0, 0, 1, {{solid, ink}, {1, ink.faded(0)}}));
        p_.restore();
    }

    void sky() {
        p_.box(0, 0, kWidth, kHorizon).fill(Paint::down(0, kHorizon * 0.85, f_.sky, f_.haze));
        wash(f_.sunX, f_.sunY, 240, 170, f_.sun.faded(0.55));
        p_.circle(f_.sunX, f_.sunY, 34).fill(f_.sun);
        // Painted after the sun, so a cloud may drift across it.
        for (int cloud = 0; cloud < 9; ++cloud)
            wash(kWidth * any(), 20 + 90 * any(), 110 + 110 * any(), 9 + 10 * any(),
                 f_.haze.lighter(0.3).faded(0.5), 0.3);
    }

    void hills(int range) {
        // Range 0 is the farthest and tallest at 190, then 138 and 86, so each nearer range leaves
        // the one behind it visible.
        const double high = 190 - 52 * range, shift = 9 * any();
        p_.from(0, kHorizon);
        // The width is a multiple of the step, so the ridge reaches the right edge exactly.
        for (double x = 0; x <= kWidth; x += 8) {
            const double t = x / (120 - 18 * range) + shift;
            // One minus the absolute sine gives sharp summits with round valleys. The slow swell,
            // from 0 to 1, makes them higher in some stretches than in others.
            const double peaks = 1 - std::abs(std::sin(t * 0.8)), swell = std::sin(t * 0.37 + 1) * 0.5 + 0.5;
            p_.line(x, kHorizon - high * (0.36 + 0.3 * swell + 0.3 * peaks * (0.4 + swell) +
                                          0.025 * std::sin(t * 5.3)));
        }
        // The share of haze falls from 0.6 to 0.35 to 0.1, so the far hills look paler.
        const Ink ink = f_.hills.mixed(f_.haze, 0.6 - 0.25 * range);
        p_.line(kWidth, kHorizon)
            .close()
            .fill(Paint::down(kHorizon - high, kHorizon + 20, ink, ink.mixed(f_.haze, 0.75)));
    }

    /// Trodden bare where the sides meet, which sets the fighters off.
    void ground() {
        // Begins one point above the horizon to leave no seam below the hills.
        p_.box(0, kHorizon - 1, kWidth, kHeight)
            .fill(Paint::linear(
                0, kHorizon, 0, kHeight,
                {{0, f_.grass.mixed(f_.haze, 0.45)}, {0.2, f_.grass}, {1, f_.grass.darker(0.35)}}));
        // The bare earth is at full strength out to 62 percent of its extent, about 471 points to
        // either side of the middle.
        wash(kWidth / 2, 462, 760, 180, f_.earth, 0.62);
        for (int patch = 0; patch < 26; ++patch) {
            const auto [x, y, near] = anywhere();
            wash(x, y, 60 + 130 * near, 8 + 20 * near,
                 (patch % 2 ? f_.earth.lighter(0.2) : f_.grass.darker(0.25)).faded(0.3), 0.4);
        }
    }

    void grass() {
        for (int tuft = 0; tuft < 520; ++tuft) {
            const auto [x, y, near] = anywhere();
            const double size = 4 + 14 * near;
            // An ellipse with the same centre as the bare earth but smaller, so grass grows over
            // the faded border and none in the middle.
            const bool isTrodden = std::hypot((x - kWidth / 2) / 640, (y - 462) / 140) < 1;
            // Every sixteenth place holds a stone, small where the ground is trodden.
            if (tuft % 16 == 0) {
                stone(x, y, size * (isTrodden ? 0.35 : 0.9));
            } else if (!isTrodden) {
                // Three blades are gathered in one path and filled together below.
                for (const double lean : {-0.6, 0.1, 0.7})
                    p_.from(x + lean * 4 - 1.5, y)
                        .line(x + lean * size, y - size)
                        .line(x + lean * 4 + 1.5, y)
                        .close();
                p_.fill((tuft % 3 ? f_.grass.darker(0.3) : f_.grass.lighter(0.25)).faded(0.8));
            }
        }
    }

    void stone(double x, double y, double size) {
        p_.ellipse(x + size * 0.2, y, size * 1.3, size * 0.3).fill(kInk.faded(0.2));
        p_.from(x - size, y)
            .line(x - size * 0.6, y - size * 0.7)
            .line(x + size * 0.3, y - size * 0.85)
            .line(x + size, y);
        const Ink ink = f_.earth.mixed(kStone, 0.5);
        p_.close().fill(Paint::down(y - size, y, ink.lighter(0.25), ink.darker(0.3)));
    }

    /// Slabs that run towards the gate.
    void paving() {
        // The joints between columns all meet at the height -60, far above the picture. A slab is
        // about 88 wide at 278 and about 203 at the lower edge.
        const auto across = [](double column, double y) { return kWidth / 2 + column * (y + 60) * 0.26; };
        int course = 0;
        // The row moves on by its present depth before that grows by 1.19, so rows meet without
        // gaps and deepen towards the viewer.
        for (double y = kHorizon + 10, deep = 14; y < kHeight; y += deep, deep *= 1.19, ++course) {
            for (double column = -10 + course % 2 * 0.5; column < 10; ++column) {
                p_.from(across(column, y), y).line(across(column + 1, y), y);
                p_.line(across(column + 1, y + deep), y + deep)
                    .line(across(column, y + deep), y + deep)
                    .close();
                p_.fillKeep((any() < 0.5 ? kInk : kPaper).faded(0.09 * any())).stroke(kInk.faded(0.16), 1.5);
            }
        }
    }

    void wood(const std::array<std::string_view, 3>& trees) {
        // The names are taken in turn, so naming the pine twice makes two thirds of the wood
        // pines.
        for (std::size_t tree = 0; tree < 24; ++tree)
            putPicture(p_, trees[tree % 3], kWidth * (static_cast<double>(tree) + any()) / 24, kHorizon + 4,
                       0.26 + 0.2 * any());
        // The haze laid over the finished trees sets them back behind the scene.
        wash(kWidth / 2, kHorizon - 10, kWidth, 64, f_.haze.faded(0.45), 0.2);
    }

    // The haze value runs from 0 for a near tree to 1 for one lost in the distance, and mixes into
    // bark and leaves alike.
    void maple(double x, double foot, double size, double haze) {
        const Ink bark = Ink(0x4A3026).mixed(f_.haze, haze);
        groundShadow(p_, x, foot, size * 0.6);
        p_.from(x, foot).curve(x - size * 0.1, foot - size * 0.4, x + size * 0.1, foot - size * 0.7, x,
                               foot - size * 1.1);
        p_.stroke(bark, size * 0.12);
        const Ink leaves = Ink(0xC8401E).mixed(Ink(0xF0A830), any());
        constexpr int kClumps = 46;
        for (int clump = 0; clump < kClumps; ++clump) {  // from the shade below to the light above
            // The crown narrows as a dome does. The value up stays below 1, so 1.05 keeps the root
            // positive and leaves some width at the top.
            const double up = static_cast<double>(clump) / kClumps, reach = std::sqrt(1.05 - up * up) * 0.72;
            p_.ellipse(x + size * reach * (any() * 2 - 1), foot - size * (0.82 + up * 0.75), size * 0.2,
                       size * 0.13);
            p_.fill(
                leaves.darker(0.35).mixed(leaves.lighter(0.2), up * 0.8 + 0.2 * any()).mixed(f_.haze, haze));
        }
    }

    void palisade(double from, double to) {
        constexpr double kFoot = kHorizon + 18;
        // Stakes 12 wide stand 13 apart. From 0 to 610 the last begins at 598 and ends just at
        // 610; other lengths may run slightly past the end.
        for (double x = from; x < to; x += 13) {
            const double top = kFoot - 44 - 9 * any();
            p_.from(x, kFoot)
                .line(x, top + 10)
                .line(x + 6, top)
                .line(x + 12, top + 10)
                .line(x + 12, kFoot)
                .close();
            p_.fillKeep(Ink(0x9A7048).darker(0.3 * any())).stroke(kWoodDark.faded(0.8), 1.2);
        }
        // The rail comes last to lie across the stakes.
        p_.box(from, kFoot - 24, to - from, 5).fill(kWood);
    }

    void fire(double x, double foot, double size) {
        wash(x, foot - size * 0.4, size * 2.6, size * 2.2, Ink(0xFF9A3C, 0.4));
        // Three flames share one foot and shrink to 0.72 and 0.42, so the red shows as a rim
        // around orange and a pale core. They must run from large to small.
        for (const auto& [part, ink] :
             {std::pair{1.0, Ink(0xF0521E)}, {0.72, Ink(0xFFA52E)}, {0.42, Ink(0xFFF2B0)}}) {
            const double half = size * 0.42 * part, high = size * 1.3 * part;
            p_.from(x - half, foot)
                .curve(x - half * 1.5, foot - high * 0.5, x, foot - high * 0.55, x + half * 0.2, foot - high);
            p_.curve(x + half * 0.5, foot - high * 0.6, x + half * 1.5, foot - high * 0.4, x + half, foot)
                .close()
                .fill(ink);
        }
    }

    void brazier(double x, double foot, double size = 1) {
        wash(x, foot, 230 * size, 60 * size, Ink(0xFFB050, 0.35));
        const double top = foot - 78 * size;
        // Each leg ends on the other side of the middle, so the two cross under the bowl.
        for (const double side : {-1.0, 1.0})
            p_.from(x + side * 22 * size, foot).line(x - side * 12 * size, top).stroke(kWoodDark, 6 * size);
        fire(x, top, 44 * size);
        // The angles 15 to 165 take the lower part of the circle. The bowl follows the fire so
        // that it hides the base of the flames.
        p_.arc(x, top - 8 * size, 28 * size, 15, 165).close().fillKeep(kBronzeDark).stroke(kInk, 2);
    }

    // Tints what is already painted; what comes later keeps its own brightness. The ink is full
    // from about 179 to 318 and gone at 398, which leaves the fighting ground clear. Scenes that
    // skip this call have a fully clear dusk in the table, so adding the call needs a colour as
    // well.
    void evening() {
        p_.box(0, 0, kWidth, kHorizon + 130)
            .fill(Paint::linear(
                0, 0, 0, kHorizon + 130,
                {{0.15, f_.dusk.faded(0)}, {0.45, f_.dusk}, {0.8, f_.dusk}, {1, f_.dusk.faded(0)}}));
    }

    void rim() {
        p_.box(0, kHeight - 190, kWidth, 190)
            .fill(Paint::down(kHeight - 190, kHeight, kInk.faded(0), kInk.faded(0.45)));
        for (const double edge : {0.0, kWidth}) {
            // The gradient runs inward from either edge. On the right that is from 1480 back to
            // 1260, so the smaller value is the box's left side.
            const double inner = edge > 0 ? edge - 220 : 220;
            p_.box(std::min(edge, inner), 0, 220, kHeight)
                .fill(Paint::linear(edge, 0, inner, 0, {{0, kInk.faded(0.3)}, {1, kInk.faded(0)}}));
        }
    }

    Painter& p_;
    const Field& f_;
    // Each picture gets a new painter and so starts again from this seed.
    std::uint32_t seed_ = 7;
};

// clang-format off
constexpr Field kFields[] = {
    // sky     haze      sun       hills     grass     earth     dusk
    {0x5FA8D4, 0xE4F0E0, 0xFFF8DC, 0x3F7F86, 0x6F9E48, 0xA88E5C, {0xE4F0E0, 0.08}, 420, 64, &FieldPainter::outpost},
    {0x7FA8C0, 0xFAE2B0, 0xFFF0C0, 0x7A6A78, 0x94843C, 0x9C7648, {0, 0.0}, 900, 70, &FieldPainter::autumnRoad},
    {0x2E2444, 0xD8683C, 0xFFC070, 0x3A2034, 0x4E4436, 0x7C5C46, {0x3A1A2C, 0.42}, 740, 96, &FieldPainter::burningRiver},
    {0x6A6A9C, 0xF8C080, 0xFFE0A0, 0x6A5068, 0x6E6254, 0x94806A, {0xC8683C, 0.16}, 1050, 84, &FieldPainter::fortress, true},
    {0x101C3C, 0x46608C, 0xF4F0D8, 0x14203C, 0x2E4648, 0x5C5C62, {0x101C3C, 0.5}, 1000, 62, &FieldPainter::nightCamp},
    {0xA9C4D8, 0xF2F6F6, 0xFFFFFF, 0x8FA8BC, 0xDCE6E4, 0xBCC8CE, {0, 0.0}, 980, 70, &FieldPainter::snowyPass},
    {0x8FC3CC, 0xF2F0DC, 0xFFF8DC, 0x5F8F76, 0x7FA04E, 0xB09A68, {0, 0.0}, 560, 66, &FieldPainter::riverbank},
};
// clang-format on

}  // namespace

// The landscape follows the first digit from 1 to 9 anywhere in the path, and a path without one
// gets the first landscape.
void battlefield(Painter& painter, const Subject& subject) {
    const auto digit = subject.path.find_first_of("123456789");
    // Only a single digit counts and zeros are passed over, so 12 reads as 1. The number is never
    // negative, which the cast below relies on.
    const int number = digit == std::string::npos ? 0 : subject.path[digit] - '1';
    // The remainder keeps the index within the seven fields: digit 8 gives 7, which comes round to
    // 0, the first field.
    FieldPainter(painter, kFields[static_cast<std::size_t>(number) % std::size(kFields)]).paint();
}

}  // namespace art
