/*
 * Paints the tavern's room, its country banners, a ring of rays, jars and name plates. For the
 * room and the banners, the end of the picture's stem picks a host, whose row gives the cloth and
 * the letter on it. The room is laid from the back wall forwards and closes with a light over the
 * whole picture, so whatever is drawn after that step stays outside the lighting. The shelves and
 * the chapter pictures share one jar, which scales with its size.
 */
#include <array>

#include "art/Architecture.h"
#include "art/Palette.h"
#include "art/Pictures.h"

namespace art {

namespace {

using namespace palette;

/// Whose colours hang in the room.
struct Host {
    // Compared with the end of the picture's stem, not with the whole of it.
    std::string_view name;
    Ink cloth;
    std::string_view letter;
};
// The first row also serves every stem that matches none, so it has to stay a sensible default.
constexpr Host kHosts[] = {
    {"normal", kLacquer, "酒"},        {"friend", kIndigo, "友"}, {"time", Ink(0x7A5591), "将"},
    {"country1", Ink(0x2F5C9A), "魏"}, {"country2", kJade, "蜀"}, {"country3", kLacquer, "吴"},
    {"country4", Ink(0x6A4A8A), "群"},
};

// The first match wins, so a name that is the ending of another must come after it. The reference
// points into the constant table and stays valid. A stem ending in "country2" gives the jade
// cloth.
const Host& hostOf(const Subject& subject) {
    for (const Host& host : kHosts)
        if (subject.stem.ends_with(host.name)) return host;
    return kHosts[0];
}

// Foot is the line the jar stands on, and everything else is a share of size. With its lid the jar
// is 1.1 times size high: 72.6 for the 66 used on the shelves, which fits between boards 112
// apart.
void wineJar(Painter& p, double x, double foot, double size, Ink clay) {
    p.ellipse(x, foot - size * 0.5, size * 0.44, size * 0.5)
        .fillKeep(Paint::radial(x - size * 0.15, foot - size * 0.65, size * 0.8,
                                {{0, clay.lighter(0.3)}, {1, clay.darker(0.45)}}))
        .stroke(kInk, 2);
    p.box(x - size * 0.22, foot - size * 1.1, size * 0.44, size * 0.2, 3).fillKeep(kLacquer).stroke(kInk, 2);
    p.box(x - size * 0.17, foot - size * 0.68, size * 0.34, size * 0.34, 2).fill(kLacquer.darker(0.1));
    p.write("酒", x, foot - size * 0.51, {size * 0.24, kGold, kInk, 0, true, 0});
}

void shelves(Painter& p, double left, double wide) {
    constexpr double kTop = 130, kBoard = 112;
    constexpr std::array<Ink, 3> kClays{0x9A6238, 0x7A4A30, 0x6E5A48};
    p.box(left, kTop, wide, kBoard * 3 + 12, 4).fillKeep(kWoodDark.darker(0.2)).stroke(kWood.lighter(0.1), 8);
    for (int board = 1; board <= 3; ++board) {
        const double foot = kTop + kBoard * board;
        // A width of 330 gives 4 jars, each centred in a slot of 82.5. Below 74 there are none,
        // and the loop that divides by jars never runs.
        const int jars = static_cast<int>(wide / 74);
        // Adding the board to the index shifts the clays by one from shelf to shelf, so jars above
        // each other differ.
        for (int jar = 0; jar < jars; ++jar)
            wineJar(p, left + wide * (jar + 0.5) / jars, foot, 66,
                    kClays[static_cast<std::size_t>(jar + board) % 3]);
        p.box(left, foot, wide, 10).fill(Paint::down(foot, foot + 10, kWood.lighter(0.25), kWood));
    }
}

void hanging(Painter& p, const Host& host) {
    const double x = p.width() / 2;
    // With its point, 46 deeper than the sides, the cloth ends at 460, clear of the counter at
    // 520.
    constexpr double kHalf = 110, kTop = 84, kLong = 330;
    p.from(x - kHalf, kTop).line(x + kHalf, kTop).line(x + kHalf, kTop + kLong).line(x, kTop + kLong + 46);
    p.line(x - kHalf, kTop + kLong).close();
    p.fillKeep(Paint::linear(x - kHalf, 0, x + kHalf, 0,
                             {{0, host.cloth.darker(0.35)}, {0.5, host.cloth}, {1, host.cloth.darker(0.4)}}))
        .stroke(kBronze, 6);
    p.circle(x, kTop + 180, 82).stroke(kGold.faded(0.8), 5);
    p.write(host.letter, x, kTop + 180, {112, kGold, kInk, 4, true, 0});
}

void counter(Painter& p) {
    constexpr double kTop = 520;
    const double w = p.width();
    p.box(0, kTop, w, p.height() - kTop).fill(Paint::down(kTop, p.height(), Ink(0x6E4428), Ink(0x2A1810)));
    p.box(0, kTop, w, 20).fill(Paint::down(kTop, kTop + 20, Ink(0xC98A4E), Ink(0x8A5A30)));
    // Panels of 130 every 170 leave 40 between them.
    for (double x = 60; x < w; x += 170) p.box(x, kTop + 44, 130, 130, 6).stroke(Ink(0x2A1810, 0.6), 4);
}

/// The taproom at night: jars on the shelves, the host's colours over the counter.
void taproom(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const Host& host = hostOf(subject);
    p.box(0, 0, w, h).fill(Paint::down(0, h, kWoodDark, kWood));
    shelves(p, 250, 330);
    // Mirrors the first shelf: both keep 250 from their side of the room and leave the middle to
    // the cloth.
    shelves(p, w - 580, 330);
    hanging(p, host);
    p.box(0, 0, w, 76).fill(Paint::down(0, 76, kInk, kWoodDark));
    p.box(0, 76, w, 6).fill(kBronzeDark);
    // The lanterns hang from 82, the lower edge of the bronze strip, so the two must move
    // together.
    for (const double x : {600.0, w - 600}) lantern(p, x, 82, 46);
    counter(p);
    // Gold in the middle turns to dark ink towards the edges. It has to come last to tint the
    // counter and the lanterns as well.
    p.box(0, 0, w, h)
        .fill(Paint::radial(w / 2, 330, 860,
                            {{0, kGold.faded(0.26)}, {0.4, kGold.faded(0.04)}, {1, kInk.faded(0.62)}}));
}

void countryBanner(Painter& p, const Subject& subject) {
    const Host& host = hostOf(subject);
    const double w = p.width(), h = p.height();
    p.from(4, 4).line(w - 4, 4).line(w - 4, h * 0.86).line(w / 2, h - 4).line(4, h * 0.86).close();
    p
        .fillKeep(Paint::linear(
            0, 0, w, 0,
            {{0, host.cloth.darker(0.3)}, {0.5, host.cloth.lighter(0.1)}, {1, host.cloth.darker(0.35)}}))
        .stroke(kGold, 6);
    p.circle(w / 2, h * 0.42, w * 0.34).stroke(kGold.faded(0.8), 4);
    p.write(host.letter, w / 2, h * 0.42, {w * 0.46, kGold, kInk, 3, true, 0});
}

void rays(Painter& p, const Subject&) {
    const double x = p.width() / 2;
    for (int ray = 0; ray < 12; ++ray) {
        p.save();
        p.move(x, x);
        // Twelve rays at 30 degrees fill the circle. Each is drawn pointing up, and the restore at
        // the end keeps the turns from adding up.
        p.turn(ray * 30);
        p.from(-3, 0).line(3, 0).line(x * 0.2, -x * 0.94).line(-x * 0.2, -x * 0.94).close();
        p.fill(Paint::linear(0, 0, 0, -x, {{0, Ink(0xFFE89A, 0.9)}, {1, Ink(0xFFE89A, 0)}}));
        p.restore();
    }
}

/// What a cleared chapter gives: a jar of tickets, or of purple diamonds.
void chapterJar(Painter& p, const Subject& subject) {
    // At a height of 110 the jar's size is 88 and its foot 103.4, so the lid ends 6.6 below the
    // upper edge.
    const double x = p.width() / 2, foot = p.height() * 0.94;
    wineJar(p, x, foot, p.height() * 0.8, subject.stem.ends_with("_z") ? Ink(0x8A4AB0) : Ink(0xB8703A));
}

/// Behind the name of what a chapter gives; brighter once it can be taken.
void awardPlate(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    // Only 1 gives the bright plate; the border below tests the same number, so both must change
    // together.
    const Ink ink = subject.number == 1 ? kLacquer : kWood;
    p.box(1, 1, w - 2, h - 2, h * 0.4).fillKeep(Paint::down(0, h, ink.lighter(0.1), ink.darker(0.3)));
    p.stroke(subject.number == 1 ? kGold : kBronzeDark, 2);
}

// A name with bar_50_txt fits both of the last two patterns, so take care when changing either.
const Pictures registered = {
    {"image/bar/bar_bg_*", {1480, 720}, taproom},
    {"image/bar/bar_country*", {180, 230}, countryBanner},
    {"image/bar/bar_target_glow.png", {140, 140}, rays},
    {"*image/bar/bar_50*", {110, 110}, chapterJar},
    {"image/bar/bar_50_txt*", {146, 34}, awardPlate},
};

}  // namespace

}  // namespace art
