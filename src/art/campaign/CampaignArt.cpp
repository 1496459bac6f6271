/*
 * Draws the maps, camps, flags, pins and standing places of the campaign, and the grounds on which
 * chapters are fought. The painters in the `Places` table take no subject, so variants such as the
 * coloured stands are made at compile time. `chapterGround` is the one function usable from
 * outside; it gets a subject and picks colours and trees by its number. Whatever looks scattered
 * comes from `chance`, a fixed function of a seed, so a scene is the same at every drawing. Scenes
 * are painted from back to front, and that order decides what hides what.
 */
#include <algorithm>
#include <array>
#include <cmath>

#include "art/Architecture.h"
#include "art/PlaceArt.h"

namespace art {

namespace {

using namespace palette;

constexpr Ink kLine{0x33241F};

/// A number from 0 to 1 that looks like chance but never changes.
double chance(int seed) {
    // Only the digits behind the point of a large sine are kept. Taking the floor also works for
    // negative waves: -0.3 becomes 0.7. The result stays below 1, and changing a seed or an offset
    // anywhere moves what was placed with it.
    const double wave = std::sin(seed * 91.7 + 13.3) * 43758.5453;
    return wave - std::floor(wave);
}

// --- the map of the realm ----------------------------------------------------------------------------------

/// Mountains as old maps draw them: a brush line, shaded on one side.
void inkPeak(Painter& p, double x, double foot, double size, Ink ink) {
    // `foot` is the y of the base; the peak is twice `size` wide and 1.15 times `size` high.
    p.from(x - size, foot)
        .curve(x - size * 0.6, foot - size * 0.5, x - size * 0.25, foot - size * 1.05, x, foot - size * 1.15)
        .curve(x + size * 0.25, foot - size, x + size * 0.55, foot - size * 0.45, x + size, foot)
        .close();
    p.fillKeep(Paint::linear(x - size, 0, x + size, 0,
                             {{0, ink.lighter(0.55)}, {0.5, ink.lighter(0.25)}, {1, ink.darker(0.12)}}))
        .stroke(ink.darker(0.55), 1.5);
    // Each fold starts further right and lower than the one before, so the strokes follow the
    // shaded slope down from the summit.
    for (int fold = 0; fold < 3; ++fold)
        p.from(x + size * (0.02 + fold * 0.16), foot - size * (1.02 - fold * 0.26))
            .line(x + size * (0.16 + fold * 0.2), foot - size * (0.5 - fold * 0.16))
            .stroke(ink.darker(0.5).faded(0.6), 1.2);
}

void inkTree(Painter& p, double x, double foot, double size) {
    p.from(x, foot).line(x, foot - size * 0.5).stroke(Ink(0x5A4028), 1.4);
    // The crown reaches down to 0.4 of the size and so covers the top of the trunk, which is 0.5
    // high.
    p.circle(x, foot - size * 0.85, size * 0.45)
        .fillKeep(
            Paint::radial(x - size * 0.15, foot - size, size * 0.8, {{0, Ink(0xB4C47A)}, {1, Ink(0x6E8E4E)}}))
        .stroke(Ink(0x4A5A34), 1.1);
}

/// The realm on parchment. Its right edge goes on at the left one.
void realmMap(Painter& p) {
    const double w = p.width(), h = p.height();
    // Draws a thing up to three times, one map width apart, so that what crosses one side edge
    // comes in again at the other. `reach` must enclose the whole thing, or a copy that is partly
    // visible would be skipped. The callback adds the offset to its x itself.
    const auto everywhere = [&](double x, double y, double reach, const auto& draw) {
        for (const double turn : {-w, 0.0, w})
            if (p.shows(x + turn - reach, y - reach, 2 * reach, 2 * reach)) draw(turn);
    };
    p.box(0, 0, w, h)
        .fill(Paint::linear(0, 0, 0, h, {{0, Ink(0xE9D6A8)}, {0.5, Ink(0xF3E4BE)}, {1, Ink(0xDFC592)}}));
    // The map's area measured in pictures of 1480 by 720, so that a larger map gets more items and
    // not larger ones. At 2700 by 1800 it is about 4.56, which gives 119 washes where the small
    // map has 26.
    const double room = w * h / (1480 * 720);
    for (int patch = 0; patch < 26 * room; ++patch) {  // provinces in soft washes
        constexpr std::array<Ink, 5> kWashes{0xC9D08E, 0xE8BE84, 0xB7CDB0, 0xE6CC8A, 0xD8B48E};
        const double x = w * chance(patch), y = h * chance(patch + 50), wide = 70 + 90 * chance(patch + 90);
        everywhere(x, y, wide, [&](double turn) {
            // A unit circle is stretched to the wash, so its round gradient becomes an oval that
            // fades out evenly.
            p.save();
            p.move(x + turn, y);
            p.scale(wide, wide * 0.62);
            p.circle(0, 0, 1).fill(Paint::radial(0, 0, 1,
                                                 {{0, kWashes[patch % 5].faded(0.6)},
                                                  {0.6, kWashes[patch % 5].faded(0.35)},
                                                  {1, kWashes[patch % 5].faded(0)}}));
            p.restore();
        });
    }
    // Two great rivers cross the whole land.
    for (const double course : {0.3, 0.74}) {
        // The waves go round one, two and five times over the map's width, so the river has the
        // same height at both edges and joins up. Another wave needs a whole number of turns too.
        // For course 0.3 the river meets the edges at about 0.345 of the height.
        const auto bed = [&](double x) {
            const double t = x / w * 6.28319;
            return h * (course + 0.05 * std::sin(t + course * 9) + 0.028 * std::sin(2 * t + 1) +
                        0.012 * std::sin(5 * t));
        };
        // The line starts and ends outside the picture, so its ends are not seen.
        p.from(-10, bed(-10));
        for (double x = -10; x <= w + 10; x += 6) p.line(x, bed(x));
        // One path is stroked three times, from wide to narrow: banks, water and the light in the
        // middle.
        p.strokeKeep(Ink(0x5E8A92), 15).strokeKeep(Ink(0x8FC0C4), 12).stroke(Ink(0xB9DEDC), 5);
    }
    // Ranges and woods follow lines of their own; what stands further down is drawn over what is behind.
    struct Mark {
        // `y` is the foot of a peak or tree and also the key for sorting. `ink` matters for peaks
        // only.
        double x, y, size;
        bool isWood;
        Ink ink;
    };
    std::vector<Mark> marks;
    constexpr std::array<Ink, 3> kRocks{0x8FA08A, 0xB49A74, 0x9AA6A0};
    for (int range = 0; range < 34 * room; ++range) {
        // A range is a walk that starts anywhere and goes right, swaying up and down by at most 8
        // a step. It has 4 to 9 steps, and every third range is a wood.
        double x = w * chance(range + 200), y = h * (0.04 + 0.94 * chance(range + 300));
        const double course = (chance(range + 500) - 0.5) * 1.5;
        const bool isWood = range % 3 == 2;
        const int length = 4 + static_cast<int>(6 * chance(range + 600));
        for (int i = 0; i < length; ++i) {
            // A range owns 20 seeds. With at most nine steps and an offset of 9, it stays within
            // them.
            const int seed = range * 20 + i;
            x += isWood ? 13 + 6 * chance(seed) : 20 + 12 * chance(seed);
            y += std::sin(course + i * 0.5) * 8;
            // Keeps marks away from the middle lines of the two rivers; 0.3 and 0.74 must match
            // the courses above. A foot at 0.8 of the height is 0.06 from the second line and is
            // left out. The walk itself goes on, so a range can continue on the other bank.
            const bool isWet = std::min(std::abs(y / h - 0.3), std::abs(y / h - 0.74)) < 0.08;
            if (isWet || y > h + 10) continue;
            // Trees are nearly equal in size, while peaks swell towards the middle of their range.
            // With five peaks, the first is about 19 to 23 and the third about 27 to 35.
            const double size =
                isWood ? 13 + 3 * chance(seed + 9)
                       : 15 + 17 * std::sin(3.14159 * (i + 0.6) / length) * (0.7 + 0.5 * chance(seed + 9));
            // A range that walks over the right edge goes on at the left one.
            marks.push_back({std::fmod(x, w), y, size, isWood, kRocks[range % 3]});
            // A wood gets a second tree at each step, a little lower and so in front of the first.
            if (isWood) marks.push_back({std::fmod(x + 6, w), y + 9, size, true, {}});
        }
    }
    // Must come after all ranges are gathered, since marks of different ranges overlap.
    std::ranges::sort(marks, {}, &Mark::y);
    // One and a half sizes cover both shapes: a tree is 1.3 sizes high and a peak 1.15.
    for (const auto& [x, y, size, isWood, ink] : marks)
        everywhere(x, y, size * 1.5, [&](double turn) {
            if (isWood)
                inkTree(p, x + turn, y, size);
            else
                inkPeak(p, x + turn, y, size, ink);
        });
    // Each crease is a narrow strip, dark at the left of the fold and light at its right, and it
    // lies over everything drawn before.
    for (int fold = 1; fold < 4; ++fold) {  // the creases of a map that was folded often
        p.box(w * fold / 4 - 5, 0, 10, h)
            .fill(Paint::linear(w * fold / 4 - 5, 0, w * fold / 4 + 5, 0,
                                {{0, Ink(0x7A5A34, 0)},
                                 {0.48, Ink(0x7A5A34, 0.14)},
                                 {0.52, Ink(0xFFFBEA, 0.28)},
                                 {1, Ink(0xFFFBEA, 0)}}));
    }
}

// --- who stands in the way ---------------------------------------------------------------------------------

void tent(Painter& p, double x, double foot, double size, Ink cloth) {
    // `x` is the middle and `size` half the width at the foot; the tip is 1.2 sizes above it.
    p.from(x - size, foot)
        .curve(x - size * 0.5, foot - size * 0.2, x - size * 0.12, foot - size * 0.8, x, foot - size * 1.2)
        .curve(x + size * 0.12, foot - size * 0.8, x + size * 0.5, foot - size * 0.2, x + size, foot)
        .close();
    p.fillKeep(Paint::linear(x - size, 0, x + size, 0,
                             {{0, cloth.lighter(0.45)}, {0.5, cloth}, {1, cloth.darker(0.35)}}))
        .stroke(kLine, 2.2);
    p.from(x - size * 0.24, foot).line(x, foot - size * 0.66).line(x + size * 0.24, foot).close();
    p.fillKeep(Ink(0x4A2A20)).stroke(kLine, 1.6);
    p.from(x - size * 0.62, foot - size * 0.22)
        .curve(x - size * 0.3, foot - size * 0.14, x + size * 0.3, foot - size * 0.14, x + size * 0.62,
               foot - size * 0.22)
        .stroke(kGold.faded(0.9), 2.4);
}

void palisade(Painter& p, double left, double right, double foot, double high) {
    // Stakes are as wide as their distance, so they stand side by side. `left` is the middle of
    // the first one, and the sine of x makes the tops uneven but always in the same way.
    for (double x = left; x <= right; x += 9) {
        const double top = foot - high - 3 * std::sin(x);
        p.from(x - 4.5, foot)
            .line(x - 4.5, top + 6)
            .line(x, top)
            .line(x + 4.5, top + 6)
            .line(x + 4.5, foot)
            .close();
        p.fillKeep(Paint::linear(x - 4.5, 0, x + 4.5, 0, {{0, Ink(0xC08A56)}, {1, Ink(0x7A4E2E)}}))
            .stroke(kLine, 1.6);
    }
}

/// The camp of a force: the first part of its chapters.
void camp(Painter& p) {
    // From back to front: the two side tents, the large one that overlaps them, and the fence. The
    // gap between its halves is the entrance.
    groundShadow(p, 90, 136, 84);
    tent(p, 48, 118, 34, Ink(0xD9A05A));
    tent(p, 134, 118, 34, Ink(0xC9704A));
    tent(p, 90, 126, 46, Ink(0xB43A30));
    // The pole starts just below the tip of the large tent, which ends at about 70.8.
    p.from(90, 72).line(90, 26).strokeKeep(kLine, 5).stroke(Ink(0x8A5A34), 2.6);
    pennant(p, 108, 28, 34, 30, kLacquer);
    palisade(p, 14, 62, 142, 20);
    palisade(p, 118, 166, 142, 20);
}

/// The fortress of a force: the second part, where its lord waits.
void fortress(Painter& p) {
    groundShadow(p, 90, 142, 88);
    const Ink stone(0xC4B08C);
    const HouseLook look{Ink(0x3C6F84)};
    p.from(10, 142).line(18, 84).line(162, 84).line(170, 142).close();
    p.fillKeep(Paint::down(84, 142, stone.lighter(0.25), stone.darker(0.3))).stroke(kLine, 2.4);
    // The battlements reach 2 below the wall's upper edge, so no gap shows between them.
    for (int i = 0; i < 9; ++i)
        p.box(17 + i * 17, 74, 11, 12, 1).fillKeep(stone.lighter(0.35)).stroke(kLine, 1.6);
    // Each joint is 2 longer at both ends than the one above, which follows the slope of the wall.
    for (int row = 0; row < 3; ++row)
        p.from(16 - row * 2, 98 + row * 14)
            .line(164 + row * 2, 98 + row * 14)
            .stroke(stone.darker(0.4).faded(0.5), 1.2);
    // Up the left post, over the half circle from 180 to 360 degrees, and down the right post. The
    // crown of the arch is at 100, where the gradient starts.
    p.from(74, 142).line(74, 116).arc(90, 116, 16, 180, 360).line(106, 142).close();
    p.fillKeep(Paint::down(100, 142, Ink(0x4A2A20), Ink(0x9A5A32)))
        .strokeKeep(kLine, 5)
        .stroke(stone.lighter(0.5), 2.4);
    // The returned height is where the ornament on the roof goes, so the house has to be drawn
    // before it.
    const double y = floorWithRoof(p, 90, 80, 38, 24, "wdw", look, 28);
    finial(p, 90, y + 2, 13);
    for (const double x : {30.0, 150.0}) {
        p.from(x, 76).line(x, 36).strokeKeep(kLine, 4.4).stroke(Ink(0x8A5A34), 2.2);
        pennant(p, x + 11, 38, 20, 26, kLacquer);
    }
}

/// Where a level of a chapter is fought: a post of soldiers, and the tent of a general.
void outpost(Painter& p) {
    groundShadow(p, 55, 84, 50);
    tent(p, 55, 76, 36, Ink(0xC98A52));
    palisade(p, 10, 34, 88, 16);
    palisade(p, 78, 102, 88, 16);
}
void generalTent(Painter& p) {
    groundShadow(p, 75, 122, 70);
    tent(p, 75, 112, 54, Ink(0xB43A30));
    for (const double side : {-1.0, 1.0}) {
        const double x = 75 + side * 56;
        p.from(x, 122).line(x, 46).strokeKeep(kLine, 5).stroke(Ink(0x8A5A34), 2.6);
        // Subtracting by side turns both pennants inwards: they are centred at 32 and 118, with
        // the poles at 19 and 131.
        pennant(p, x - side * 13, 48, 24, 34, Ink(0x3F6594));
    }
    p.circle(75, 44, 8).fillKeep(kGold).stroke(kLine, 1.8);
}

/// One dot of the way between two levels.
void footstep(Painter& p) {
    const double x = p.width() / 2;
    // A radius one short of the edge leaves room for the outer half of the stroke.
    p.circle(x, x, x - 1).fillKeep(Ink(0xFFF3D0)).stroke(Ink(0x6E4A2A), 2);
}

/// The flag that the player's army leaves on an outpost.
void wonFlag(Painter& p) {
    p.from(8, 84).line(8, 6).strokeKeep(kLine, 5).stroke(Ink(0x8A5A34), 2.6);
    p.from(10, 10)
        .curve(24, 4, 34, 18, 50, 12)
        .line(44, 28)
        .line(50, 42)
        .curve(34, 48, 24, 34, 10, 40)
        .close();
    p.fillKeep(Paint::down(8, 46, kJade.lighter(0.35), kJade)).stroke(kLine, 1.8);
    p.star(26, 26, 9, 4, 5).fill(Ink(0xFFE98A));
    p.circle(8, 6, 4).fillKeep(kGold).stroke(kLine, 1.4);
}

/// Crossed swords on a pin: here the road goes on.
void nextPin(Painter& p) {
    // The pin's outline starts at the tip, and the arc runs clockwise from 131 degrees over the
    // top to 409, which is 49 after a full turn. Both ends lie at a height of about 57, 19 to each
    // side of the middle, so the pin is symmetrical.
    p.from(36, 85).line(17, 57).arc(36, 35, 29, 131, 409).close();
    p.fillKeep(Paint::down(4, 84, Ink(0xF0604A), kLacquer.darker(0.2)))
        .strokeKeep(kLine, 7)
        .stroke(kGold, 3.4);
    // Both swords are the same upright drawing, turned about the centre of the pin's head.
    for (const double turn : {-42.0, 42.0}) {
        p.save();
        p.move(36, 35);
        p.turn(turn);
        p.from(0, -24).line(4, -18).line(4, 10).line(-4, 10).line(-4, -18).close();
        p.fillKeep(Paint::linear(-4, 0, 4, 0, {{0, Ink(0xFFFFFF)}, {1, Ink(0xB8C4D0)}})).stroke(kLine, 1.4);
        p.box(-2.5, 12, 5, 11, 2).fillKeep(Ink(0x6E4A2A)).stroke(kLine, 1.2);
        p.box(-8, 9, 16, 4.5, 2).fillKeep(kGold).stroke(kLine, 1.2);
        p.restore();
    }
}

// --- where heroes stand before a battle --------------------------------------------------------------------

/// A ring on the ground; `percent` is how much it shines.
template <std::uint32_t colour, int percent>
void stand(Painter& p) {
    // Colour and strength are template arguments because the table takes painters without further
    // parameters. At 15 percent the edge of the fill gets 0.75 * 0.15, about 0.11, and at 90
    // percent about 0.68.
    const Ink ink(colour);
    const double shine = percent / 100.0;
    p.save();
    p.move(p.width() / 2, p.height() / 2);
    // Squashes a circle to the picture's proportions. At 132 by 56 the radius of 58 becomes about
    // 25 in height.
    p.scale(1, p.height() / p.width());
    const double radius = p.width() / 2 - 8;
    p.circle(0, 0, radius).fill(Ink(0x2A1C18, 0.28));
    p.circle(0, 0, radius)
        .fillKeep(Paint::radial(0, 0, radius, {{0, ink.faded(0.1 * shine)}, {1, ink.faded(0.75 * shine)}}))
        .stroke(ink.lighter(0.5).faded(0.5 + 0.5 * shine), 5);
    p.circle(0, 0, radius * 0.68).stroke(ink.lighter(0.6).faded(0.25 + 0.5 * shine), 2.5);
    p.restore();
}

/// A round stone of two steps.
void pedestal(Painter& p) {
    const double x = p.width() / 2;
    // Builds a drum from its lower rim, its side and its lid. The side covers the upper part of
    // the lower rim, and the lid closes it, so this order matters.
    const auto step = [&](double y, double radius, double height) {
        const Ink stone(0x8C8478);
        const Paint side = Paint::linear(x - radius, 0, x + radius, 0,
                                         {{0, stone.darker(0.4)}, {0.35, stone}, {1, stone.darker(0.55)}});
        p.ellipse(x, y + height, radius, radius * 0.27).fillKeep(side).stroke(kLine, 2);
        p.box(x - radius, y, 2 * radius, height).fill(side);
        p.ellipse(x, y, radius, radius * 0.27).fillKeep(stone.lighter(0.4)).stroke(kLine, 2);
    };
    // The wide lower step comes first, so that the upper one stands on it.
    step(56, 136, 14);
    step(40, 112, 14);
    p.ellipse(x, 40, 94, 24)
        .fillKeep(Paint::radial(x, 40, 94, {{0, kGold.faded(0.1)}, {1, kGold.faded(0.6)}}))
        .stroke(kGold, 2.5);
}

// The name is all that tells the stands apart for callers. One painter serves both maps, because
// it measures everything by the picture's width and height.
const Places registered = {
    {"common/pedestal", {280, 110}, pedestal},
    {"campaign/won", {54, 86}, wonFlag},
    {"campaign/next", {72, 92}, nextPin},
    {"campaign/stand_empty", {132, 56}, stand<0xFFF3D0, 15>},
    {"campaign/stand_own", {132, 56}, stand<0x4FB4FF, 90>},
    {"campaign/stand_enemy", {132, 56}, stand<0xFF5A48, 90>},
    {"campaign/stand_partner", {132, 56}, stand<0x6FE05A, 90>},
    {"campaign/stand_target", {156, 68}, stand<0xFFE347, 130>},
    {"campaign/map", {1480, 720}, realmMap},
    {"world/map", {2700, 1800}, realmMap},
    {"campaign/camp", {180, 152}, camp},
    {"campaign/fortress", {180, 152}, fortress},
    {"campaign/outpost", {110, 94}, outpost},
    {"campaign/general", {150, 132}, generalTent},
    {"campaign/step", {14, 14}, footstep},
};

// --- the grounds of the chapters ---------------------------------------------------------------------------

struct Ground {
    // Colours are kept as plain numbers and become inks where they are used. A growth may name the
    // same plant more than once, which makes it more frequent.
    std::uint32_t sky, haze, hills, field, path;
    std::array<std::string_view, 3> growth;
};
constexpr std::array<Ground, 6> kGrounds{{
    {0x8FC3CC, 0xF7E6C0, 0x7FA9A0, 0xB4C06E, 0xE4CF9A, {"city/tree", "city/plum", "city/bamboo"}},
    {0xD9A878, 0xF6DDB0, 0xB48A6A, 0xD9BE84, 0xF0DCAE, {"city/pine", "city/shrub", "city/pine"}},
    {0xA9C4D8, 0xF2F6F6, 0x8FA8BC, 0xDCE6E4, 0xFFFFFF, {"city/pine", "city/pine", "city/pine"}},
    {0x7FB4A8, 0xE9E6C0, 0x5F8F76, 0x8FAE5E, 0xD8C88E, {"city/bamboo", "city/willow", "city/tree"}},
    {0x8FB4D0, 0xF4E2CE, 0x8A90B0, 0xA4B878, 0xE6D2A4, {"city/willow", "city/plum", "city/willow"}},
    {0xC98A7A, 0xF4CFA4, 0x8A6470, 0xC0A070, 0xE8CFA0, {"city/plum", "city/pine", "city/tree"}},
}};

}  // namespace

void chapterGround(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height(), horizon = h * 0.3;
    // Chapters 0 and 1 take the first ground and chapter 7 starts over. As 900 is divisible by 6,
    // chapter 903 has the same ground as chapter 3.
    const Ground& ground =
        kGrounds[static_cast<std::size_t>(std::max(subject.number - 1, 0)) % kGrounds.size()];
    const bool isSecondPart = subject.number >= 900;  // later in the day
    // A share of 0 leaves the first part's colours as the table has them.
    const Ink haze = Ink(ground.haze).mixed(Ink(0xE89A6A), isSecondPart ? 0.28 : 0);
    const Ink field = Ink(ground.field).mixed(Ink(0x8A6A4A), isSecondPart ? 0.22 : 0);
    p.box(0, 0, w, horizon + 30)
        .fill(Paint::down(0, horizon, Ink(ground.sky).mixed(haze, isSecondPart ? 0.3 : 0), haze));
    for (int piece = 0; piece < 3; ++piece) {  // the same mountains that the city sees
        constexpr std::array<std::string_view, 4> kMountains{"city/mountain_1", "city/mountain_2",
                                                             "city/mountain_3", "city/mountain_4"};
        // Even chapters show mountains 1 to 3 and odd ones 2 to 4; the index needs a number that
        // is not negative. Three pieces 494 apart span a width of 1480.
        putPicture(p, kMountains[static_cast<std::size_t>(piece + subject.number % 2)], 247 + piece * 494,
                   horizon + 30, 1.1);
    }
    // A veil of haze over the mountains sets them far off. The field painted next covers the 30
    // rows that sky and veil reach below the horizon.
    p.box(0, 0, w, horizon + 30).fill(Paint::down(0, horizon, Ink(ground.hills, 0.14), haze.faded(0.55)));
    p.box(0, horizon, w, h - horizon)
        .fill(Paint::linear(0, horizon, 0, h,
                            {{0, haze}, {0.12, field.lighter(0.25)}, {0.6, field}, {1, field.darker(0.3)}}));
    for (int patch = 0; patch < 34; ++patch) {  // meadows and bare earth
        // `deep` is 0 at the horizon and 1 at the lower edge, and things grow with it. At a height
        // of 720, a depth of 0.5 puts a patch at y 488 with a half width of 155. The chapter's
        // number enters this seed but not the one for x, so chapters differ in depth only.
        const double deep = chance(patch + subject.number), y = horizon + 20 + deep * (h - horizon),
                     wide = 60 + 190 * deep;
        p.save();
        p.move(w * chance(patch + 60), y);
        p.scale(wide, wide * 0.22);
        const Ink ink = patch % 3 ? field.lighter(0.3) : field.darker(0.2);
        p.circle(0, 0, 1).fill(Paint::radial(0, 0, 1, {{0, ink.faded(0.5)}, {1, ink.faded(0)}}));
        p.restore();
    }
    for (int tuft = 0; tuft < 420; ++tuft) {
        const double deep = chance(tuft + 900), x = w * chance(tuft + 1500),
                     y = horizon + 14 + deep * (h - horizon), size = 2 + 8 * deep;
        // Every fourteenth tuft is a flower, by turns pink and cream, which makes 30 of 420. The
        // others are three blades that spread from one root.
        if (tuft % 14 == 0)
            p.circle(x, y, 1 + 2 * deep).fill(tuft % 28 ? Ink(0xFFF6D8, 0.9) : Ink(0xF29AA8, 0.9));
        else
            for (const double lean : {-0.5, 0.0, 0.5})
                p.from(x, y)
                    .line(x + lean * size, y - size)
                    .stroke(field.darker(0.35).faded(0.2 + 0.3 * deep), 0.8 + deep);
    }
    // A brook from the hills to the lower edge.
    const double spring = w * (0.25 + 0.5 * chance(subject.number + 7)),
                 mouth = w * chance(subject.number + 8);
    // The left bank runs down and the right one back up. The brook widens from 9 at the hills to
    // 130 at the lower edge.
    p.from(spring - 4, horizon + 6)
        .curve(spring + 160, h * 0.48, mouth - 260, h * 0.6, mouth - 60, h)
        .line(mouth + 70, h)
        .curve(mouth - 150, h * 0.6, spring + 210, h * 0.46, spring + 5, horizon + 6)
        .close();
    p.fillKeep(Paint::down(horizon, h, Ink(0xD8EAE4), Ink(0x5FA0AC))).stroke(Ink(ground.path).darker(0.1), 5);
    // The trees stand evenly along the width, and chance moves each by less than one place, so no
    // wide gap opens.
    for (int tree = 0; tree < 46; ++tree)  // a wood at the foot of the hills
        putPicture(p, ground.growth[tree % 3], w * (tree + chance(tree + subject.number)) / 45,
                   horizon + 18 + 16 * chance(tree + 70), 0.2 + 0.08 * chance(tree));
    for (int tree = 0; tree < 14; ++tree) {  // and trees at both sides of the field, nearer ones larger
        // Depth grows with the index, so nearer trees are painted over farther ones. They
        // alternate between the sides and stay at least about 0.39 of the width from the middle,
        // which keeps the field between them free of these larger trees.
        const double deep = (tree + 1) / 14.0, side = tree % 2 ? 1 : -1;
        putPicture(p, ground.growth[tree % 3],
                   w / 2 + side * w * (0.5 - 0.06 * (1 - deep) - 0.05 * chance(tree + subject.number)),
                   horizon + 30 + deep * (h - horizon), 0.3 + 0.45 * deep);
    }
}

}  // namespace art
