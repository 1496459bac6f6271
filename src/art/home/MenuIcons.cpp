/*
 * Paints the icons of the menu and of the buttons around it, along with the figures that other
 * icon files borrow: person, warBanner and warHorn. Icons draw around the origin and are placed by
 * paintFeature; parts inside them are placed by at, or by a save, a transformation and a restore,
 * so that nothing leaks into the next shape. Later shapes cover earlier ones, and many joints are
 * hidden that way.
 */
#include "art/home/FeatureIcons.h"

// The home screen's menu, and the buttons beside the player's head.
namespace art {

namespace {

using namespace palette;

void grid(Painter& p, Ink) {
    p.box(-38, -38, 76, 76, 9);
    contour(p, Paint::down(-38, 38, Ink(0x4F7DB0), Ink(0x23406A)), 3);
    p.box(-33, -33, 66, 66, 6).stroke(kGold, 2);
    for (int place = 0; place < 9; ++place) {
        const double x = (place % 3 - 1) * 21, y = (place / 3 - 1) * 21;
        // The taken places form a cross around the red one in the middle. Place 5, for example, is
        // column 5 % 3 - 1 = 1 and row 5 / 3 - 1 = 0, so it lies at (21, 0).
        const bool isTaken = place == 1 || place == 3 || place == 4 || place == 5 || place == 7;
        p.box(x - 9, y - 9, 18, 18, 4);
        contour(p,
                isTaken ? metal(y - 9, y + 9, place == 4 ? kRed.lighter(0.1) : kGold) : Paint(Ink(0x1B3050)),
                1.8);
    }
}

void warHelmet(Painter& p, Ink) {
    p.from(0, -26).curve(-4, -50, 22, -50, 40, -28).curve(24, -34, 12, -26, 6, -16).close();
    contour(p, Paint::down(-46, -18, Ink(0xFF7A5A), kLacquer), 2.6);
    at(p, 0, 7, 1.22, 0, helmet, Ink(0xD8A23A));
}

/// All that a traveller owns, tied up in a cloth.
void bundle(Painter& p, Ink) {
    const Ink cloth(0xD9863E);
    p.from(-8, -12).curve(-46, -4, -44, 38, 0, 38).curve(44, 38, 46, -4, 8, -12).close();
    contour(p, Paint::radial(-12, 4, 52, {{0, cloth.lighter(0.4)}, {0.6, cloth}, {1, cloth.darker(0.45)}}),
            3);
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 5, -12).curve(side * 18, 0, side * 26, 12, side * 27, 32).stroke(cloth.darker(0.45), 3);
        p.from(0, -10)
            .curve(side * 4, -30, side * 22, -42, side * 38, -34)
            .curve(side * 36, -20, side * 20, -8, 0, -10)
            .close();
        contour(p, Paint::down(-40, -8, cloth.lighter(0.5), cloth.darker(0.05)), 3);
    }
    // The knot covers the point (0, -10) where both ears of the cloth begin, so it has to follow
    // them.
    p.ellipse(0, -10, 11, 9);
    contour(p, cloth.lighter(0.2), 2.8);
    roundCoin(p, 0, 17, 12, Ink(0xFFCB3A), "");
}

void tripod(Painter& p, Ink) {
    glow(p, 48, Ink(0x7FF0D0, 0.8));
    cauldron(p, kJade);
    p.star(0, 3, 12, 5, 4).fill(kGold.lighter(0.3));
}

void friends(Painter& p, Ink) {
    // The one behind comes first; the second stands lower and is larger, which brings it to the
    // front.
    person(p, 17, -4, 0.95, kGreen, Ink(0x6A3E2A));
    person(p, -15, 6, 1.05, kBlue, Ink(0x33242A));
}

void crossedSwords(Painter& p, Ink) {
    at(p, 0, 4, 1.2, 0, shield, Ink(0xD23A2A));
    at(p, 2, 0, 1.16, 0, blade, kLacquer);
    p.save();
    // The mirror also turns the shift of 2 into -2, so the second blade is an exact reflection of
    // the first and lies over it.
    p.scale(-1, 1);
    at(p, 2, 0, 1.16, 0, blade, kLacquer);
    p.restore();
}

void taskScroll(Painter& p, Ink) {
    at(p, -4, 0, 1.22, 0, scroll, kLacquer);
    p.circle(24, 20, 17);
    contour(p, Paint::down(3, 37, Ink(0x8FE070), Ink(0x3A9438)), 3);
    p.from(15, 20).line(22, 27).line(33, 13).strokeKeep(kOutline, 7).stroke(kCream, 4);
}

void letter(Painter& p, Ink) {
    p.box(-36, -24, 72, 50, 5);
    contour(p, Paint::down(-24, 26, kCream, Ink(0xE4C896)), 3);
    p.from(-35, -22).line(0, 8).line(35, -22).strokeKeep(kOutline, 4).stroke(Ink(0x8A6A48), 1.6);
    // The seal hides the point of the flap at (0, 8).
    p.circle(0, 9, 10);
    contour(p, Paint::radial(-3, 5, 14, {{0, Ink(0xFF7A64)}, {1, Ink(0xB02420)}}), 2.4);
}

void hourglass(Painter& p, Ink) {
    p.from(-22, -32)
        .line(22, -32)
        .curve(22, -10, 6, -6, 6, 0)
        .curve(6, 6, 22, 10, 22, 32)
        .line(-22, 32)
        .curve(-22, 10, -6, 6, -6, 0)
        .curve(-6, -6, -22, -10, -22, -32)
        .close();
    contour(p, Paint::linear(-22, 0, 22, 0, {{0, Ink(0xE8FAFF)}, {1, Ink(0x9AC8D8)}}), 3);
    // The upper sand begins at y = -16, halfway down its bulb, and narrows to the neck at (0, 0).
    p.from(-15, -16).line(15, -16).curve(12, -8, 3, -6, 0, 0).curve(-3, -6, -12, -8, -15, -16).close();
    p.fill(kOrange);
    // The control points at y = 10 are not reached: the heap's top lies at 30 / 4 + 10 * 3 / 4 =
    // 15.
    p.from(-19, 30).curve(-12, 10, 12, 10, 19, 30).close();
    p.fill(kOrange.lighter(0.15));
    // The caps come last because they cover the ends of the glass at -32 and 32 and close off the
    // heap's flat foot at 30.
    for (const double y : {-38.0, 30.0}) {
        p.box(-29, y, 58, 10, 4);
        contour(p, metal(y, y + 10, kGold), 2.8);
    }
}

void notice(Painter& p, Ink) {
    at(p, 0, 0, 1.2, 0, scroll, kBronze);
    p.box(-6, -22, 12, 26, 5);
    contour(p, kRed, 2.6);
    p.circle(0, 14, 6.5);
    contour(p, kRed, 2.6);
}

void speech(Painter& p, Ink) {
    // The tail stays open at the top; both its ends lie inside the bubble painted next. It takes
    // the ink in which the bubble's shading ends, so the two look like one piece.
    p.from(-14, 18).line(-26, 40).line(8, 22);
    contour(p, Ink(0x3E8AC8), 3);
    p.ellipse(0, -4, 40, 29);
    contour(p, Paint::down(-33, 25, Ink(0x9FDcFF), Ink(0x3E8AC8)), 3);
    for (const double x : {-17.0, 0.0, 17.0}) {
        p.circle(x, -4, 5.5);
        contour(p, kCream, 2);
    }
}

void treasureChest(Painter& p, Ink ink) { at(p, 0, 2, 1.25, 0, closedChest, ink); }

// Only warBanner and treasureChest read their ink here. The "formation" row also stands in for
// every unknown name, and iconOf relies on finding it.
const FeatureIcons registered = {
    {"formation", grid},  {"hero", warHelmet},
    {"bag", bundle},      {"artifact", tripod},
    {"friend", friends},  {"fight", crossedSwords},
    {"task", taskScroll}, {"legion", warBanner, kRed},
    {"mail", letter},     {"online", hourglass},
    {"horn", warHorn},    {"notice", notice},
    {"chat", speech},     {"onlinebox", treasureChest, kOrange},
};

}  // namespace

// Takes two inks and therefore doesn't fit Thing, so it can't be passed to at and does its own
// moving and scaling. The figure is drawn around (0, 0), with the shoulders ending at y = 30.
void person(Painter& p, double x, double y, double size, Ink robe, Ink hair) {
    p.save();
    p.move(x, y);
    p.scale(size, size);
    p.from(-25, 30).curve(-24, 6, 24, 6, 25, 30).close();
    contour(p, Paint::down(8, 30, robe.lighter(0.25), robe.darker(0.2)), 3);
    p.circle(0, -8, 17);
    contour(p, Ink(0xFBDCB8), 3);
    // The hair's outer curve peaks at y = -26, just above the head's top at -25, and its lower
    // curve at -15.5, which leaves the forehead and eyes free.
    p.from(-18, -8).curve(-18, -32, 18, -32, 18, -8).curve(8, -18, -8, -18, -18, -8).close();
    contour(p, hair, 3);
    for (const double eye : {-6.0, 6.0}) p.ellipse(eye, -5, 2, 3).fill(kOutline);
    p.from(-4, 3).curve(-2, 6, 2, 6, 4, 3).stroke(kOutline, 1.8);
    p.restore();
}

void warBanner(Painter& p, Ink ink) {
    // The staff is painted first, so the cloth, which starts at x = -21, laps over its edge.
    p.from(-24, 42).line(-24, -40).strokeKeep(kOutline, 8).stroke(kBrown.lighter(0.2), 4);
    p.circle(-24, -42, 5);
    contour(p, kGold, 2);
    p.from(-21, -36)
        .curve(-4, -44, 10, -28, 36, -36)
        .line(30, -12)
        .line(36, 14)
        .curve(10, 20, -4, 4, -21, 14)
        .close();
    contour(
        p,
        Paint::linear(-21, 0, 36, 0, {{0, ink.darker(0.25)}, {0.4, ink.lighter(0.15)}, {1, ink.darker(0.1)}}),
        3);
    p.star(5, -11, 14, 6, 5);
    contour(p, kGold.lighter(0.2), 2);
}

void warHorn(Painter& p, Ink) {
    p.from(-38, 6)
        .curve(-30, 26, 6, 24, 18, -12)
        .line(36, -36)
        .line(42, -2)
        .line(34, 12)
        .curve(20, 38, -26, 46, -42, 14)
        .close();
    contour(p, Paint::linear(-38, 0, 40, 0, {{0, Ink(0x8A5A34)}, {0.5, Ink(0xF0D8A8)}, {1, Ink(0xC99A5A)}}),
            3);
    // The horn bends, so each band has its own height: the left one runs from (-16, 20) to (-8,
    // 37), the right one from (12, 2) to (20, 26).
    for (const double x : {-16.0, 12.0})
        p.from(x, x < 0 ? 20 : 2).line(x + 8, x < 0 ? 37 : 26).strokeKeep(kOutline, 9).stroke(kGold, 5);
    for (int wave = 0; wave < 2; ++wave)
        p.from(-10 - wave * 12, -16 - wave * 4)
            .curve(-4 - wave * 10, -28 - wave * 5, 4 - wave * 8, -32 - wave * 5, 12 - wave * 6,
                   -33 - wave * 5)
            .strokeKeep(kOutline, 7)
            .stroke(kYellow, 3.6);
}

}  // namespace art
