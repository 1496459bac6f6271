/*
 * Draws the props of the city, from houses and a market stall to boats, lotus and mist, as free
 * functions that take just a Painter. The table at the end ties them to a picture name and a size,
 * and the fixed coordinates inside them rely on that size. Painting runs from back to front, so
 * the order of calls decides what covers what. A shape is laid down as a path, calls ending in
 * Keep leave that path for the next call, and a plain fill or stroke finishes it.
 */
#include "art/Architecture.h"
#include "art/PlaceArt.h"
#include "art/city/CityLight.h"

// What stands about in the city, and what moves there.
namespace art {

namespace {

using namespace palette;

// The kind is a template argument so that house<0> has the plain signature the table needs. It
// indexes both arrays below, so it must stay within 0 to 2.
template <int kind>
void house(Painter& p) {
    constexpr Ink kTiles[] = {0x5E7482, 0xA8624A, 0x6E8A5E};
    constexpr std::string_view kBays[] = {"wdw", "wod", "dww"};
    const HouseLook look{kTiles[kind], Ink(0xF2E2BC), Ink(0x8A5A3A), Ink(0xD8B878)};
    groundShadow(p, 85, 144, 80);
    const double y = floorWithRoof(p, 85, 144, 56, 46, kBays[kind], look, 38);
    if constexpr (kind == 1) floorWithRoof(p, 85, y, 32, 24, "ww", look, 28);
}

void lampPost(Painter& p) {
    groundShadow(p, 40, 128, 18, 0.3);
    p.box(37, 22, 6, 106, 2)
        .fillKeep(Paint::linear(37, 0, 43, 0, {{0, Ink(0xC0583E)}, {1, Ink(0x6E2A20)}}))
        .stroke(kSceneryLine, 1.8);
    p.box(30, 120, 20, 9, 2).fillKeep(Ink(0xCFC0A4)).stroke(kSceneryLine, 1.8);
    // The same curve is stroked twice: 7 wide in the dark line colour, then 3.6 wide in red, which
    // leaves a dark rim of 1.7 on both sides. Other thin parts such as rails, masts and rope use
    // the same trick.
    p.from(14, 26).curve(26, 18, 54, 18, 66, 26).strokeKeep(kSceneryLine, 7).stroke(Ink(0xC0583E), 3.6);
    for (const double x : {15.0, 65.0}) lantern(p, x, 26, 30);
    finial(p, 40, 22, 13);
}

void stall(Painter& p) {
    groundShadow(p, 75, 112, 70);
    for (const double x : {20.0, 130.0})
        p.box(x - 3, 34, 6, 78).fillKeep(Ink(0x9A6A3E)).stroke(kSceneryLine, 1.6);
    p.box(14, 74, 122, 34, 3)
        .fillKeep(Paint::down(74, 108, Ink(0xC9905A), Ink(0x7E4E2C)))
        .stroke(kSceneryLine, 2);
    constexpr Ink kWares[] = {0xF08A3A, 0xE5484A, 0xF7D25A, 0x7CB84E};
    // Twelve fruits in groups of three share a colour, so i / 3 runs from 0 to 3 and just fits
    // kWares; more fruits need more colours. Odd ones sit 5 higher, which makes the row look
    // heaped.
    for (int i = 0; i < 12; ++i)
        p.circle(26 + i * 9, 71 - (i % 2) * 5, 6)
            .fillKeep(Paint::radial(24 + i * 9, 68 - (i % 2) * 5, 9,
                                    {{0, kWares[i / 3].lighter(0.45)}, {1, kWares[i / 3]}}))
            .stroke(kSceneryLine, 1.2);
    // The lower edge of a strip is 17 wide and so is the step, so neighbours meet there. The upper
    // edge narrows by 1.2 per strip, from 17 for the first to 8.6 for the last.
    for (int i = 0; i < 8; ++i) {
        const double x = 7 + i * 17;
        p.from(x + 5 - i * 0.7, 14)
            .line(x + 22 - i * 1.9, 14)
            .line(x + 17, 38)
            .curve(x + 14, 45, x + 3, 45, x, 38)
            .close();
        p.fillKeep(Paint::down(14, 44, i % 2 ? Ink(0xFFF4DC) : Ink(0xE8684A),
                               i % 2 ? Ink(0xE4D0A8) : Ink(0xB03A2C)))
            .stroke(kSceneryLine, 1.5);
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
    // This carries on the same outline from the lower right corner, back along the ground and over
    // the underside of the arch. The opening is thus left out of the shape, and what lies behind
    // the bridge shows through.
    p.line(w * 0.74, h).curve(w * 0.72, h * 0.48, w * 0.28, h * 0.48, w * 0.26, h).close();
    p.fillKeep(Paint::down(h * 0.26, h, stone.lighter(0.35), stone.darker(0.32))).stroke(kSceneryLine, 2.6);
    // Thirteen posts follow the hump of the deck. At a height of 170, y goes from 102 at the ends
    // to 42.5 in the middle, where the post reaches down to 47.6 and so sinks a little into the
    // stone, whose top is at 44.2.
    for (int i = 0; i <= 12; ++i) {
        // The value used for pi must not be rounded up. With 3.14159 the sine at the last post is
        // a tiny positive number, but 3.1416 would make it negative, and std::pow of a negative
        // base with exponent 1.6 gives NaN.
        const double part = i / 12.0, rise = std::pow(std::sin(part * 3.14159), 1.6),
                     x = w * (0.02 + 0.96 * part), y = h * (0.6 - 0.35 * rise);
        p.box(x - 4, y - h * 0.17, 8, h * 0.2, 2)
            .fillKeep(Paint::linear(x - 4, 0, x + 4, 0, {{0, stone.lighter(0.6)}, {1, stone.darker(0.3)}}))
            .stroke(kSceneryLine, 1.7);
        p.circle(x, y - h * 0.19, 5).fillKeep(stone.lighter(0.5)).stroke(kSceneryLine, 1.5);
        // The last post has no neighbour to its right, so twelve spans of rail join thirteen
        // posts.
        if (i == 12) break;
        // Repeats the height formula above for the next post. Change both together, or the rails
        // will miss the posts.
        const double next = (i + 1) / 12.0, to = h * (0.6 - 0.35 * std::pow(std::sin(next * 3.14159), 1.6));
        for (const double rail : {0.13, 0.05})
            p.from(x + 4, y - h * rail)
                .line(w * (0.02 + 0.96 * next) - 4, to - h * rail)
                .strokeKeep(kSceneryLine, 6)
                .stroke(stone.lighter(0.25), 3);
    }
}

// Heights are measured up from foot, the bottom of the hull, so the hull and its trim move with
// that one number. The sails hang from their own top values and do not.
void junk(Painter& p) {
    const double foot = 226;
    blob(p, 150, foot + 4, 150, 10, Ink(0x14404E, 0.5));
    struct Sail {
        double x, y, wide, high;
    };
    // The smaller sail comes first because the larger one overlaps it and should stand in front.
    // Naming Sail in the first entry is enough to give the list its type.
    for (const auto& [x, top, wide, high] : {Sail{206, 50, 58, 112}, {122, 16, 92, 152}}) {
        p.from(x, top - 10).line(x, foot - 40).strokeKeep(kSceneryLine, 7).stroke(Ink(0x9A6A3E), 4);
        p.from(x - wide * 0.5, top + 8)
            .curve(x - wide * 0.2, top - 6, x + wide * 0.3, top - 4, x + wide * 0.5, top + 16)
            .curve(x + wide * 0.66, top + high * 0.5, x + wide * 0.6, top + high * 0.8, x + wide * 0.5,
                   top + high)
            .line(x - wide * 0.52, top + high * 0.94)
            .curve(x - wide * 0.4, top + high * 0.6, x - wide * 0.4, top + high * 0.3, x - wide * 0.5,
                   top + 8)
            .close();
        // The battens are drawn twice as wide as the sail and trimmed by its outline, so the path
        // must survive until clip. Without the matching restore, the next mast and the hull would
        // be cut to this sail too.
        p.save();
        p.fillKeep(Paint::linear(x - wide / 2, 0, x + wide / 2, 0,
                                 {{0, Ink(0xF8D9A0)}, {0.5, Ink(0xE8A05A)}, {1, Ink(0xC06A3A)}}))
            .strokeKeep(kSceneryLine, 2.6)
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
    p.fillKeep(Paint::down(foot - 70, foot, Ink(0xB4683E), Ink(0x5E2E22))).stroke(kSceneryLine, 2.6);
    for (const double y : {-26.0, -14.0})
        p.from(40, foot + y).line(262, foot + y).stroke(Ink(0x3A1C18, 0.6), 2);
    p.from(30, foot - 48)
        .curve(66, foot - 30, 90, foot - 30, 110, foot - 30)
        .line(236, foot - 30)
        .curve(252, foot - 32, 266, foot - 44, 280, foot - 58)
        .stroke(kGold.darker(0.08), 3.4);
    p.circle(252, foot - 36, 6).fillKeep(Ink(0xFFFFFF)).strokeKeep(kSceneryLine, 1.6).stroke(kSceneryLine, 1);
    p.circle(253.5, foot - 36, 2.6).fill(kSceneryLine);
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
            .stroke(kSceneryLine, 1.7);
        // Seven ribs 0.9 radians apart reach 5.4, which leaves a last gap of about 0.88, so they
        // look evenly spread. The factor 0.34 is about 0.8 of the leaf's flattening of 0.42, which
        // keeps the tips inside the rim.
        for (int rib = 0; rib < 7; ++rib)
            p.from(x, y)
                .line(x + std::cos(rib * 0.9) * r * 0.8, y + std::sin(rib * 0.9) * r * 0.34)
                .stroke(leaf.darker(0.4).faded(0.5), 1);
    }
    for (const double x : {52.0, 100.0}) {
        const double y = x < 60 ? 36 : 42;
        // The outer petals come first and the upright one last, so that the flower closes towards
        // the front.
        for (const double turn : {-58.0, 58.0, -30.0, 30.0, 0.0}) {
            p.save();
            // The petal is drawn upwards from the origin, so moving there first makes it turn
            // about its base. Save and restore keep one petal's turn from adding to the next.
            p.move(x, y + 8);
            p.turn(turn);
            p.from(0, 0).curve(-8, -8, -6, -18, 0, -25).curve(6, -18, 8, -8, 0, 0).close();
            p.fillKeep(Paint::down(-25, 0, Ink(0xF27AA0), Ink(0xFFF0F2))).stroke(kSceneryLine, 1.3);
            p.restore();
        }
    }
}

/// A board of dark wood for the name of a building.
void nameplate(Painter& p) {
    const double w = p.width(), h = p.height();
    // The hangers run down to 8 while the board starts at 6, so the board, drawn afterwards, hides
    // their ends.
    for (const double x : {w * 0.2, w * 0.8})
        p.from(x, 0).line(x, 8).strokeKeep(kSceneryLine, 4).stroke(kGold, 1.8);
    p.box(2, 6, w - 4, h - 8, 5)
        .shadow(0, 2, 3, Ink(0x1A0E0A, 0.5))
        .fillKeep(Paint::down(6, h, Ink(0x7A2A22), Ink(0x471512)))
        .strokeKeep(kSceneryLine, 4)
        .stroke(Paint::down(6, h, kGold.lighter(0.25), kBronze), 2);
}

void jetty(Painter& p) {
    const double w = p.width();
    // The posts are spread over the width: at 260 the step is 44.8 and the last one starts at 238.
    // The deck is painted over their upper ends.
    for (int i = 0; i < 6; ++i)
        p.box(14 + i * (w - 36) / 5, 14, 9, 62, 2)
            .fillKeep(Paint::down(14, 76, Ink(0x8A5A38), Ink(0x3E2A24)))
            .stroke(kSceneryLine, 1.8);
    p.box(2, 8, w - 4, 18, 2)
        .fillKeep(Paint::down(8, 26, Ink(0xD8A56C), Ink(0x8A5A38)))
        .stroke(kSceneryLine, 2.2);
    for (int i = 1; i < 16; ++i)
        p.from(w * i / 16, 9).line(w * i / 16, 20).stroke(kSceneryLine.faded(0.5), 1.3);
    for (const double x : {20.0, w - 22})
        p.box(x - 5, -2, 10, 16, 3).fillKeep(Ink(0xA87448)).stroke(kSceneryLine, 1.8);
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
    // The stops put the shore near the widest part of the outline. At a height of 96 the green
    // lasts to about 53 and has turned to sand by 69, just above the side tips at 71.
    p.fillKeep(Paint::linear(
                   0, 0, 0, h,
                   {{0, Ink(0xB7C478)}, {0.55, Ink(0x86A854)}, {0.72, Ink(0xD8C49A)}, {1, Ink(0xA88E68)}}))
        .stroke(kSceneryLine, 2.2);
}

/// The stone edge where the street ends at the harbour.
void quay(Painter& p) {
    const Ink stone(0xCDBE9E);
    // The box starts at -2 so that the outline of its left side falls outside the picture, and the
    // right edge lands on 36, the registered width.
    p.box(-2, 0, 38, p.height())
        .fillKeep(
            Paint::linear(0, 0, 36, 0, {{0, stone.lighter(0.35)}, {0.7, stone}, {1, stone.darker(0.45)}}))
        .stroke(kSceneryLine, 2.2);
    // The courses grow taller downwards: the joints lie at 6, 24.2, 46.8 and so on, with the gap
    // growing by 4.4. At a height of 240 the last one in view is at 225.8.
    for (int i = 0; i < 9; ++i)
        p.from(0, 6 + i * (16 + i * 2.2))
            .line(36, 6 + i * (16 + i * 2.2))
            .stroke(stone.darker(0.5).faded(0.7), 1.6);
}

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
    // The stops at 0.38 and 0.46 lie close together, so dark turns to white almost at once, at a
    // height of about 24 to 29. The feather lines below end near that border.
    p.fillKeep(Paint::linear(
                   24, 0, 30, 62,
                   {{0, Ink(0x3A4652)}, {0.38, Ink(0x4A5866)}, {0.46, Ink(0xFFFFFF)}, {1, Ink(0xF2F6FA)}}))
        .stroke(Ink(0x4A5A68), 1.4);
    for (const double x : {18.0, 26.0, 34.0}) p.from(x, 56).line(x + 3, 26).stroke(Ink(0x8A9AA8, 0.6), 1.1);
}
void puff(Painter& p) { blob(p, 30, 30, 29, 29, Ink(0xF6EEE0, 0.7)); }
void mist(Painter& p) {
    // The centres are 50 apart and the blobs reach 58 to either side, so they merge into one
    // uneven band.
    for (int i = 0; i < 5; ++i) blob(p, 50 + i * 50, 25 + 7 * (i % 2), 58, 19, kHaze.faded(0.5));
}
// Fixes the place and size of the shared lantern, because the table takes functions with no
// argument but the Painter.
void hangingLantern(Painter& p) { lantern(p, 24, 0, 34); }
void rope(Painter& p) {
    p.from(0, 3)
        .curve(p.width() * 0.25, p.height() - 2, p.width() * 0.75, p.height() - 2, p.width(), 3)
        .strokeKeep(kSceneryLine, 3)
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
    p.fillKeep(Paint::down(34, 62, Ink(0xB4784A), Ink(0x5E3624))).stroke(kSceneryLine, 2.2);
    p.from(38, 47).curve(38, 14, 94, 14, 94, 47).close();
    p.fillKeep(Paint::down(18, 47, Ink(0xE4C88A), Ink(0xA87E4A))).stroke(kSceneryLine, 2.2);
    // The comparison counts as 1 for the two middle ribs, so they end at 23 instead of 25 and
    // follow the curve of the canopy.
    for (int rib = 1; rib < 5; ++rib)
        p.from(38 + rib * 11, 46)
            .line(38 + rib * 11, 25 - 2 * (rib == 2 || rib == 3))
            .stroke(Ink(0x7A5430, 0.7), 1.6);
    lantern(p, 120, 12, 19);
}

// An entry holds the name, the size and the function. Most functions use fixed coordinates, so a
// new size here means redrawing them; bridge, nameplate, island and rope take their main measures
// from the Painter instead.
const Places registered = {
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
