/*
 * Paints icons chosen by name, and a few plates that need none. feature and framedFeature hand a
 * name to paintFeature, which replaces an alternative name through kOtherNames, finds the row in
 * kFeatures and calls its function with the row's ink. Before that it puts the origin in the
 * middle and scales so that 100 units span the picture; the icon functions rely on this and draw
 * around the origin, y growing downwards. Later shapes cover earlier ones, so the order of calls
 * is the order of depth. The plates work straight in the canvas's own units.
 */
#include "art/FeatureArt.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "art/Architecture.h"
#include "art/Things.h"

namespace art {

namespace {

using namespace palette;

constexpr Ink kRed{0xE0483A}, kBlue{0x3F86D8}, kGreen{0x5CB84E}, kPurple{0x9A62D8}, kYellow{0xFFC93A},
    kOrange{0xF08A3A}, kCream{0xFFF4DC}, kSteel{0xC9D2DC}, kBrown{0x9A5E38};

// Moving comes first, so x and y count in the caller's units; turn and scale then act about the
// thing's own origin. At size 1.2 a thing that reaches 40 units reaches 48. The state is restored
// at the end, so calls can follow one another and can stand inside a mirrored or turned painter.
void at(Painter& p, double x, double y, double size, double turn, Thing thing, Ink ink) {
    p.save();
    p.move(x, y);
    p.turn(turn);
    p.scale(size, size);
    thing(p, ink);
    p.restore();
}

// Fades out fully at its radius, so no edge shows. It is centred on the origin and must be painted
// before the icon, which it would otherwise veil.
void glow(Painter& p, double radius, Ink ink) {
    p.circle(0, 0, radius).fill(Paint::radial(0, 0, radius, {{0, ink.faded(0.9)}, {1, ink.faded(0)}}));
}

// --- for the menu of the city ----------------------------------------------------------------------------

void grid(Painter& p, Ink) {
    p.box(-38, -38, 76, 76, 9);
    contour(p, Paint::down(-38, 38, Ink(0x4F7DB0), Ink(0x23406A)), 3);
    p.box(-33, -33, 66, 66, 6).stroke(kGold, 2);
    for (int place = 0; place < 9; ++place) {
        // Counts the places row by row from the upper left, 21 apart: place 5 has column 2 and row
        // 1 and lands at (21, 0). The boxes are 18 wide, which leaves gaps of 3.
        const double x = (place % 3 - 1) * 21, y = (place / 3 - 1) * 21;
        // The taken places 1, 3, 4, 5 and 7 form a cross; its middle, place 4, is red and the
        // others are gold.
        const bool isTaken = place == 1 || place == 3 || place == 4 || place == 5 || place == 7;
        p.box(x - 9, y - 9, 18, 18, 4);
        contour(p,
                isTaken ? metal(y - 9, y + 9, place == 4 ? kRed.lighter(0.1) : kGold) : Paint(Ink(0x1B3050)),
                1.8);
    }
}

void warHelmet(Painter& p, Ink) {
    // The plume goes first so that the helmet covers its root.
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
    // Side is -1 or 1 and multiplies each x, so one set of numbers gives the crease and the
    // knotted end on the left and on the right. The knot follows after the loop because it has to
    // cover the place where both ends meet.
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 5, -12).curve(side * 18, 0, side * 26, 12, side * 27, 32).stroke(cloth.darker(0.45), 3);
        p.from(0, -10)
            .curve(side * 4, -30, side * 22, -42, side * 38, -34)
            .curve(side * 36, -20, side * 20, -8, 0, -10)
            .close();
        contour(p, Paint::down(-40, -8, cloth.lighter(0.5), cloth.darker(0.05)), 3);
    }
    p.ellipse(0, -10, 11, 9);
    contour(p, cloth.lighter(0.2), 2.8);
    roundCoin(p, 0, 17, 12, Ink(0xFFCB3A), "");
}

void tripod(Painter& p, Ink) {
    glow(p, 48, Ink(0x7FF0D0, 0.8));
    // The middle leg is last in the list and longer, 28 against 24, so it stands in front. The
    // bowl starts at -16 and reaches 22, hiding the tops of the legs at 10.
    for (const double x : {-22.0, 22.0, 0.0}) {
        p.box(x - 5, 10, 10, x == 0 ? 28 : 24, 3);
        contour(p, Paint::down(10, 38, Ink(0x3E8A78), Ink(0x1E4A44)), 2.6);
    }
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 24, -16)
            .line(side * 24, -36)
            .line(side * 12, -36)
            .line(side * 12, -16)
            .strokeKeep(kOutline, 8)
            .stroke(Ink(0x4FA48E), 4);
    }
    p.from(-36, -16).line(36, -16).curve(38, 12, 22, 22, 0, 22).curve(-22, 22, -38, 12, -36, -16).close();
    contour(p, Paint::linear(-36, 0, 36, 0, {{0, Ink(0x8FE0C4)}, {0.45, Ink(0x3E9A84)}, {1, Ink(0x1F5650)}}),
            3);
    p.box(-40, -22, 80, 10, 4);
    contour(p, metal(-22, -12, kGold), 2.4);
    p.star(0, 3, 12, 5, 4).fill(kGold.lighter(0.3));
}

// A bust around its own origin, which x, y and size place in the icon. Shoulders, head and hair
// are laid in that order, each over the edge of the one before, and the face comes last. The
// outlines shrink with the size, since they are drawn under the same scale.
void person(Painter& p, double x, double y, double size, Ink robe, Ink hair) {
    p.save();
    p.move(x, y);
    p.scale(size, size);
    p.from(-25, 30).curve(-24, 6, 24, 6, 25, 30).close();
    contour(p, Paint::down(8, 30, robe.lighter(0.25), robe.darker(0.2)), 3);
    p.circle(0, -8, 17);
    contour(p, Ink(0xFBDCB8), 3);
    p.from(-18, -8).curve(-18, -32, 18, -32, 18, -8).curve(8, -18, -8, -18, -18, -8).close();
    contour(p, hair, 3);
    for (const double eye : {-6.0, 6.0}) p.ellipse(eye, -5, 2, 3).fill(kOutline);
    p.from(-4, 3).curve(-2, 6, 2, 6, 4, 3).stroke(kOutline, 1.8);
    p.restore();
}

void friends(Painter& p, Ink) {
    // The one behind is painted first, a little smaller and higher; the one in front overlaps it.
    person(p, 17, -4, 0.95, kGreen, Ink(0x6A3E2A));
    person(p, -15, 6, 1.05, kBlue, Ink(0x33242A));
}

void crossedSwords(Painter& p, Ink) {
    // The shield is a lambda without captures, handed to at like a named thing. It draws on q, the
    // painter at passes in, and ignores the ink. The same outline is laid twice, the second time
    // smaller and only stroked, for the gold line within the edge.
    at(p, 0, 4, 1.2, 0,
       [](Painter& q, Ink) {
           q.from(0, -36)
               .curve(12, -28, 24, -27, 31, -27)
               .curve(31, 8, 22, 26, 0, 38)
               .curve(-22, 26, -31, 8, -31, -27)
               .curve(-24, -27, -12, -28, 0, -36)
               .close();
           contour(q,
                   Paint::linear(-28, -20, 28, 28,
                                 {{0, Ink(0xFF8A5A)}, {0.5, Ink(0xD23A2A)}, {1, Ink(0x7E1A1A)}}),
                   3);
           q.from(0, -29)
               .curve(10, -22, 18, -21, 24, -21)
               .curve(24, 6, 17, 20, 0, 30)
               .curve(-17, 20, -24, 6, -24, -21)
               .curve(-18, -21, -10, -22, 0, -29)
               .close();
           q.stroke(kGold, 2.4);
       },
       {});
    at(p, 2, 0, 1.16, 0, blade, kLacquer);
    p.save();
    // Flips left and right, so the same call draws the other sword: its x of 2 becomes -2 and the
    // blade leans the other way. The second sword lies over the first.
    p.scale(-1, 1);
    at(p, 2, 0, 1.16, 0, blade, kLacquer);
    p.restore();
}

void taskScroll(Painter& p, Ink) {
    at(p, -4, 0, 1.22, 0, scroll, kLacquer);
    p.circle(24, 20, 17);
    contour(p, Paint::down(3, 37, Ink(0x8FE070), Ink(0x3A9438)), 3);
    // The tick is stroked twice along one path, 7 dark and then 4 light, which leaves an edge of
    // 1.5 on either side.
    p.from(15, 20).line(22, 27).line(33, 13).strokeKeep(kOutline, 7).stroke(kCream, 4);
}

// Also used by crossedBanners, which passes its own colours, so the cloth depends on the ink given
// and not on a fixed red.
void warBanner(Painter& p, Ink ink) {
    p.from(-24, 42).line(-24, -40).strokeKeep(kOutline, 8).stroke(kBrown.lighter(0.2), 4);
    p.circle(-24, -42, 5);
    contour(p, kGold, 2);
    p.from(-21, -36)
        .curve(-4, -44, 10, -28, 36, -36)
        .line(30, -12)
        .line(36, 14)
        .curve(10, 20, -4, 4, -21, 14)
        .close();
    // The lightest stop at 0.4 lies at about x 2 of a cloth from -21 to 36; with darker ends on
    // both sides the cloth looks curved.
    contour(
        p,
        Paint::linear(-21, 0, 36, 0, {{0, ink.darker(0.25)}, {0.4, ink.lighter(0.15)}, {1, ink.darker(0.1)}}),
        3);
    p.star(5, -11, 14, 6, 5);
    contour(p, kGold.lighter(0.2), 2);
}

// --- for what the day brings -----------------------------------------------------------------------------

void calendar(Painter& p, std::string_view number, Ink ink) {
    p.box(-33, -30, 66, 66, 8);
    contour(p, Paint::down(-30, 36, kCream, Ink(0xE6CDA0)), 3);
    // The head of the sheet is a path of its own, since just its upper corners are round; the
    // lower edge at -8 is straight and meets the page.
    p.from(-33, -8)
        .line(-33, -22)
        .curve(-33, -28, -30, -30, -25, -30)
        .line(25, -30)
        .curve(30, -30, 33, -28, 33, -22)
        .line(33, -8)
        .close();
    contour(p, Paint::down(-30, -8, ink.lighter(0.2), ink.darker(0.15)), 3);
    // The rings reach from -40 to -22 and the sheet begins at -30, so they sit across its upper
    // edge.
    for (const double x : {-17.0, 17.0}) {
        p.box(x - 4, -40, 8, 18, 4);
        contour(p, kSteel, 2.4);
    }
    // With no sign to write a green tick is drawn in its place, so one function serves both kinds
    // of sheet.
    if (number.empty())
        p.from(-15, 13).line(-4, 24).line(17, 0).strokeKeep(kOutline, 12).stroke(kGreen.lighter(0.1), 7);
    else
        p.write(number, 0, 14, {42, ink.darker(0.1), kOutline, 1.6, true, 0});
}
void signIn(Painter& p, Ink ink) { calendar(p, "", ink); }
void sevenDays(Painter& p, Ink ink) { calendar(p, "七", ink); }

void redEnvelope(Painter& p, Ink) {
    p.box(-27, -38, 54, 74, 6);
    contour(p, Paint::down(-38, 36, Ink(0xF2604A), Ink(0xB02420)), 3);
    // The flap repeats the envelope's upper corners so that both edges coincide, and dips towards
    // the middle, where the coin covers its point.
    p.from(-27, -30)
        .curve(-10, -6, 10, -6, 27, -30)
        .line(27, -34)
        .curve(27, -37, 25, -38, 21, -38)
        .line(-21, -38)
        .curve(-25, -38, -27, -37, -27, -34)
        .close();
    contour(p, Paint::down(-38, -10, Ink(0xFF8A64), Ink(0xD23A2E)), 2.6);
    roundCoin(p, 0, -8, 14, Ink(0xFFCB3A), "福");
    for (const double x : {-17.0, 17.0}) roundCoin(p, x, 31, 11, Ink(0xFFCB3A), "");
    // The middle coin comes last and overlaps the two beside it.
    roundCoin(p, 0, 33, 12, Ink(0xFFD55A), "");
}

void fireworks(Painter& p, Ink) {
    constexpr std::array<Ink, 3> kColors{0xFF6A4A, 0xFFD24A, 0x6AC8FF};
    for (int burst = 0; burst < 3; ++burst) {
        // The three arrays are read at the same index: burst 1 stands at (20, -18) with size 20.
        // They and kColors must keep the same length as the loop.
        const double x = std::array{-16.0, 20.0, 2.0}[burst], y = std::array{-12.0, -18.0, 18.0}[burst],
                     size = std::array{27.0, 20.0, 24.0}[burst];
        for (int ray = 0; ray < 10; ++ray) {
            // These angles are radians, as std::cos and std::sin want them, while turn of the
            // painter takes degrees. Ten steps of 0.628 make 6.28, a full circle; adding the
            // burst's number turns each burst a radian further, so the three don't look alike.
            const double turn = ray * 0.628 + burst;
            // A ray begins at 0.28 of the size, just outside the middle disc of 0.2, so the dark
            // edges don't run together at the centre.
            p.from(x + std::cos(turn) * size * 0.28, y + std::sin(turn) * size * 0.28)
                .line(x + std::cos(turn) * size, y + std::sin(turn) * size);
            p.strokeKeep(kOutline, 7).stroke(ray % 2 ? kColors[burst] : kColors[burst].lighter(0.45), 4);
        }
        p.circle(x, y, size * 0.2);
        contour(p, kCream, 2);
    }
}

void giftBox(Painter& p, Ink ink) {
    p.box(-30, -6, 60, 42, 4);
    contour(p, Paint::down(-6, 36, ink.lighter(0.15), ink.darker(0.3)), 3);
    p.box(-36, -18, 72, 16, 4);
    contour(p, Paint::down(-18, -2, ink.lighter(0.35), ink), 3);
    // The upright ribbon crosses lid and box in one piece, from -18 to 36, and so must come after
    // both.
    p.box(-7, -18, 14, 54).fillKeep(metal(-18, 36, kGold)).stroke(kOutline, 2);
    for (const double side : {-1.0, 1.0}) {
        p.from(0, -18)
            .curve(side * 8, -44, side * 36, -44, side * 30, -26)
            .curve(side * 26, -18, side * 10, -18, 0, -18)
            .close();
        contour(p, Paint::down(-42, -18, Ink(0xFFE58A), Ink(0xE0A030)), 2.6);
    }
    p.circle(0, -19, 7);
    contour(p, kGold, 2.4);
}

void crown(Painter& p, Ink) {
    glow(p, 46, Ink(0xFFE08A, 0.6));
    p.from(-36, 22).line(-40, -18).line(-20, 2).line(0, -34).line(20, 2).line(40, -18).line(36, 22).close();
    contour(p, Paint::down(-34, 22, Ink(0xFFF0A0), Ink(0xE09A2A)), 3);
    p.box(-37, 17, 74, 15, 5);
    contour(p, metal(17, 32, kGold), 3);
    for (const double x : {-40.0, 0.0, 40.0}) {
        // The stones sit 2 above the three tall points of the outline: the middle point is at -34
        // and its stone at -36, the outer ones at -18 and -20.
        p.circle(x, x == 0 ? -36 : -20, 6);
        contour(p, kRed.lighter(0.2), 2.2);
    }
    for (const double x : {-20.0, 0.0, 20.0}) gem(p, x, 24, 6, x == 0 ? kRed : kBlue);
}

void bullseye(Painter& p, Ink ink) {
    // From the largest radius to the smallest, because each disc covers the middle of the last and
    // leaves a ring of 9. Just the outermost gets the thick outline.
    for (const auto& [radius, fill] : {std::pair{36.0, ink}, {27.0, kCream}, {18.0, ink}, {9.0, kCream}}) {
        p.circle(-2, 4, radius);
        contour(p, fill, radius > 30 ? 3 : 1.8);
    }
    p.from(-2, 4).line(30, -28).strokeKeep(kOutline, 8).stroke(kBrown.lighter(0.35), 4);
    p.from(24, -22).line(26, -38).line(38, -44).line(37, -32).line(44, -28).line(32, -22).close();
    contour(p, kYellow, 2.6);
}

void trophy(Painter& p, Ink) {
    // The handles end at x 14, inside the cup, which is drawn over them and hides the joints.
    for (const double side : {-1.0, 1.0})
        p.from(side * 20, -26)
            .curve(side * 46, -30, side * 40, 4, side * 14, 4)
            .strokeKeep(kOutline, 10)
            .stroke(Ink(0xE8A83A), 5);
    p.from(-26, -36).line(26, -36).curve(26, -4, 16, 12, 0, 12).curve(-16, 12, -26, -4, -26, -36).close();
    contour(p, Paint::linear(-26, 0, 26, 0, {{0, Ink(0xFFF3B0)}, {0.45, Ink(0xFFC93A)}, {1, Ink(0xB8741E)}}),
            3);
    p.box(-6, 11, 12, 12);
    contour(p, kBronze, 2.4);
    p.box(-21, 22, 42, 14, 4);
    contour(p, Paint::down(22, 36, kLacquer.lighter(0.15), kLacquerDark), 3);
    p.write("1", 0, -14, {26, kCream, Ink(0x8A4A14), 2, true, 0});
}

void ingots(Painter& p, Ink) {
    // All measures are shares of size, so the same shape serves for 22 and 25. The rim ends lie at
    // x - size and x + size: at 22 the lower two reach from -41 to 3 and from -3 to 41 and overlap
    // by 6.
    const auto ingot = [&](double x, double y, double size) {
        p.from(x - size, y - size * 0.36)
            .curve(x - size * 0.6, y - size * 0.1, x + size * 0.6, y - size * 0.1, x + size, y - size * 0.36)
            .curve(x + size * 0.8, y + size * 0.55, x - size * 0.8, y + size * 0.55, x - size,
                   y - size * 0.36)
            .close();
        contour(p, Paint::down(y - size * 0.4, y + size * 0.5, Ink(0xFFE98A), Ink(0xD88A1E)), 2.8);
        p.ellipse(x, y - size * 0.24, size * 0.46, size * 0.3);
        contour(p, Paint::down(y - size * 0.5, y, Ink(0xFFF6C0), Ink(0xF2B83A)), 2.4);
    };
    ingot(-19, 20, 22);
    ingot(19, 20, 22);
    // Last and larger, so it rests on the two below.
    ingot(0, -2, 25);
    p.star(24, -26, 12, 3, 4).fill(kCream);
    p.star(-26, -16, 8, 2, 4).fill(kCream);
}

void birthMask(Painter& p, Ink) {
    p.from(-32, -24)
        .curve(-20, -36, 20, -36, 32, -24)
        .curve(36, 10, 18, 38, 0, 38)
        .curve(-18, 38, -36, 10, -32, -24)
        .close();
    contour(p, Paint::linear(-30, 0, 30, 0, {{0, kCream}, {0.5, Ink(0xF7E2C0)}, {1, Ink(0xC9A27A)}}), 3);
    // Eye, brow and cheek are written once for the right half; side mirrors them to the left.
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 6, -6)
            .curve(side * 12, -18, side * 24, -16, side * 27, -10)
            .curve(side * 20, -2, side * 10, 0, side * 6, -6)
            .close();
        p.fill(kOutline);
        p.from(side * 4, -14).curve(side * 12, -28, side * 26, -26, side * 30, -20).stroke(kRed, 5);
        p.circle(side * 20, 8, 6).fill(kRed.faded(0.55));
    }
    p.from(-12, 20).curve(-5, 28, 5, 28, 12, 20).curve(4, 18, -4, 18, -12, 20).close();
    p.fill(kRed);
    p.star(0, -26, 8, 3.4, 5).fill(kGold);
}

void wineJar(Painter& p, Ink) {
    p.from(-14, -20).curve(-44, -8, -38, 36, 0, 36).curve(38, 36, 44, -8, 14, -20).close();
    contour(p, Paint::radial(-10, 0, 50, {{0, Ink(0xD89A6A)}, {0.6, Ink(0x9A5230)}, {1, Ink(0x5E2A1C)}}), 3);
    p.from(-17, -20).curve(-22, -40, 22, -40, 17, -20).close();
    contour(p, Paint::down(-38, -20, Ink(0xFF7A5A), kLacquer), 2.8);
    p.from(-17, -20).line(17, -20).strokeKeep(kOutline, 8).stroke(kGold, 4);
    p.save();
    p.move(0, 9);
    // The square is turned by 45 degrees to stand on its corner; restore comes before the sign is
    // written, so that the sign stays upright over the same point (0, 9).
    p.turn(45);
    p.box(-13, -13, 26, 26, 2);
    contour(p, Ink(0xE23A2E), 2.2);
    p.restore();
    p.write("酒", 0, 9, {21, kCream, kOutline, 1, true, 0});
}

void tally(Painter& p, Ink) { at(p, 0, 0, 1.26, 0, token, kOrange); }

void firstPurchase(Painter& p, Ink) {
    glow(p, 48, Ink(0xFFF0A0, 0.75));
    // The pouch is larger than its own measure by 1.22. The sign and the two gems are placed in
    // the icon's units, so they don't move along if that size changes.
    at(p, 0, 4, 1.22, 0, pouch, kRed);
    p.write("首", 0, 15, {24, kCream, kOutline, 2, true, 0});
    gem(p, -22, 28, 11, kBlue);
    gem(p, 24, 27, 10, kPurple);
}

// --- for events ------------------------------------------------------------------------------------------

void demonMask(Painter& p, Ink ink) {
    // The horns come before the face, which covers their roots.
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 14, -24)
            .curve(side * 24, -30, side * 36, -36, side * 32, -46)
            .curve(side * 46, -34, side * 40, -14, side * 28, -10)
            .close();
        contour(p, Paint::down(-46, -10, kCream, Ink(0xB89A6A)), 2.8);
    }
    p.from(-30, -22)
        .curve(-14, -32, 14, -32, 30, -22)
        .curve(36, 10, 20, 36, 0, 38)
        .curve(-20, 36, -36, 10, -30, -22)
        .close();
    contour(p, Paint::radial(-6, -10, 52, {{0, ink.lighter(0.3)}, {0.6, ink}, {1, ink.darker(0.5)}}), 3);
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 5, -4).line(side * 26, -14).curve(side * 26, 2, side * 12, 6, side * 5, -4).close();
        contour(p, kYellow, 2.2);
        p.circle(side * 14, -3, 3).fill(kOutline);
        // The casts are needed: side isn't a compile-time constant, and a double like that may not
        // be narrowed to float inside braces.
        p.polygon({{static_cast<float>(side * 6), 16},
                   {static_cast<float>(side * 15), 15},
                   {static_cast<float>(side * 11), 30}});
        contour(p, kCream, 1.8);
    }
    p.from(-20, 15).curve(-8, 20, 8, 20, 20, 15).stroke(kOutline, 4);
}

void heroCardWithStar(Painter& p, Ink) {
    p.box(-27, -38, 54, 74, 6);
    contour(p, Paint::down(-38, 36, Ink(0xB98AF2), Ink(0x4A2A86)), 3);
    p.box(-22, -33, 44, 64, 4).stroke(kGold, 2.4);
    // The half figure at 0.82 spans about 20 to either side and so stays within the gold frame,
    // which begins at 22.
    person(p, 0, 2, 0.82, kRed, Ink(0x2E2430));
    p.star(24, 26, 17, 7.5, 5);
    contour(p, Paint::down(10, 42, Ink(0xFFF0A0), Ink(0xF0A02A)), 2.8);
}

void treasureMap(Painter& p, Ink) {
    p.from(-38, -24)
        .line(-13, -32)
        .line(12, -24)
        .line(38, -32)
        .line(38, 24)
        .line(12, 32)
        .line(-13, 24)
        .line(-38, 32)
        .close();
    // Pairs of stops close together make hard changes of colour, which read as folds. The map is
    // 76 wide, so 0.34 lies at x -12.2 and 0.67 at 12.9, next to the corners of the outline at -13
    // and 12.
    contour(p,
            Paint::linear(-38, 0, 38, 0,
                          {{0, Ink(0xF7E3B0)},
                           {0.33, Ink(0xD8B478)},
                           {0.34, Ink(0xFBEBC0)},
                           {0.66, Ink(0xDDBB80)},
                           {0.67, Ink(0xF7E3B0)},
                           {1, Ink(0xD0A868)}}),
            3);
    for (int dash = 0; dash < 5; ++dash)
        p.from(-28 + dash * 9.5, 14 - dash * 6 + (dash % 2) * 5)
            .line(-23 + dash * 9.5, 11 - dash * 6 + (dash % 2) * 5)
            .stroke(kBrown, 4);
    // The two strokes of the cross meet at (24.5, -18); side swaps which end is high.
    for (const double side : {-1.0, 1.0})
        p.from(16, -18 + side * -9).line(33, -18 + side * 9).strokeKeep(kOutline, 9).stroke(kRed, 5);
}

void coupon(Painter& p, Ink ink) {
    p.save();
    p.turn(-14);
    p.from(-40, -22)
        .line(40, -22)
        .line(40, -8)
        .arc(40, 0, 8, -90, -270)
        .line(40, 22)
        .line(-40, 22)
        .line(-40, 8)
        .arc(-40, 0, 8, 90, -90)
        .close();
    contour(p, Paint::linear(-40, 0, 40, 0, {{0, ink.lighter(0.4)}, {1, ink.darker(0.15)}}), 3);
    p.box(-25, -15, 50, 30, 3).stroke(kGold, 2.4);
    p.restore();
    // Placed after restore, so the crown stands straight on the tilted ticket. It brings its own
    // glow along, shrunk by 0.6 like the rest.
    at(p, 0, -1, 0.6, 0, crown, {});
}

void timedBattle(Painter& p, Ink) {
    at(p, -6, -2, 1.2, 0, blade, kLacquer);
    // The clock covers the lower part of the sword. Both hands belong to one path that bends at
    // the centre (16, 16).
    p.circle(16, 16, 22);
    contour(p, metal(-6, 38, kGold), 3);
    p.circle(16, 16, 16);
    contour(p, kCream, 2);
    p.from(16, 5).line(16, 16).line(24, 21).stroke(kOutline, 4);
}

void dragon(Painter& p, Ink) {
    const Ink scale(0x3FA078);
    // Horns and whiskers are laid before the head so that it hides where they join; the second
    // loop adds what lies on top of the head.
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 12, -20)
            .curve(side * 22, -44, side * 30, -34, side * 42, -44)
            .curve(side * 40, -26, side * 32, -20, side * 24, -8)
            .close();
        contour(p, Paint::down(-44, -8, Ink(0xFFE9A0), Ink(0xC98A2E)), 2.8);
        p.from(side * 12, 20)
            .curve(side * 34, 18, side * 34, 36, side * 44, 30)
            .strokeKeep(kOutline, 7)
            .stroke(Ink(0xFFB84A), 3.6);
    }
    p.from(-28, -22)
        .curve(-12, -34, 12, -34, 28, -22)
        .curve(32, 0, 24, 12, 20, 20)
        .curve(18, 38, -18, 38, -20, 20)
        .curve(-24, 12, -32, 0, -28, -22)
        .close();
    contour(p, Paint::radial(-8, -12, 56, {{0, scale.lighter(0.45)}, {0.5, scale}, {1, scale.darker(0.5)}}),
            3);
    for (const double side : {-1.0, 1.0}) {
        p.ellipse(side * 14, -6, 8, 6);
        contour(p, kYellow, 2.2);
        // The pupils are 13 from the middle and the eyes 14, so the look is turned slightly
        // inwards.
        p.ellipse(side * 13, -6, 2.2, 5).fill(kOutline);
        p.from(side * 4, -13).line(side * 24, -19).stroke(kOutline, 4);
        p.circle(side * 7, 16, 3).fill(kOutline);
        p.polygon({{static_cast<float>(side * 6), 26},
                   {static_cast<float>(side * 14), 25},
                   {static_cast<float>(side * 10), 36}})
            .fill(kCream);
    }
    gem(p, 0, -24, 8, kRed);
}

void crossedBanners(Painter& p, Ink) {
    // The right side comes first, so the red banner crosses over the blue one. Scaling by side
    // before the turn mirrors the lean of 20 degrees along with the banner itself.
    for (const double side : {1.0, -1.0}) {
        p.save();
        p.scale(side, 1);
        p.turn(20);
        at(p, 12, 0, 0.92, 0, warBanner, side > 0 ? kBlue : kRed);
        p.restore();
    }
}

void wheel(Painter& p, Ink) {
    constexpr std::array<Ink, 4> kFields{0xF2604A, 0xFFD24A, 0x5CB0F0, 0x7CC85A};
    p.circle(0, 3, 38);
    contour(p, metal(-35, 41, kGold), 3);
    for (int field = 0; field < 8; ++field) {
        // A slice goes from the hub along 45 degrees of the rim. Taking 90 off puts the start of
        // slice 0 at the top, so the pointer marks a border between two slices.
        p.from(0, 3).arc(0, 3, 31, field * 45 - 90, field * 45 - 45).close();
        // Two neighbours share a colour, the odd one lighter: slice 3 takes kFields[1] lightened.
        // Eight slices therefore need exactly four colours.
        contour(p, field % 2 ? kFields[field / 2].lighter(0.45) : kFields[field / 2], 1.6);
    }
    p.circle(0, 3, 9);
    contour(p, metal(-6, 12, kGold), 2.4);
    // Drawn last, with its tip at -24, so it reaches into the wheel, whose upper rim is at -35.
    p.polygon({{-9, -44}, {9, -44}, {0, -24}});
    contour(p, kRed, 2.6);
}

void diamond(Painter& p, Ink) {
    glow(p, 46, Ink(0x9FE4FF, 0.8));
    gem(p, 0, 3, 40, Ink(0x4FC3FF));
    p.star(24, -24, 13, 3, 4).fill(kCream);
}

void laurel(Painter& p, Ink) {
    for (const double side : {-1.0, 1.0})
        for (int leaf = 0; leaf < 6; ++leaf) {
            p.save();
            // A leaf is drawn at the top and carried round by the turn. Leaf 0 at 158 degrees lies
            // near the foot, leaf 5 at 38 degrees ends the branch, which leaves the wreath open
            // above. Side mirrors both the turn and the leaf's uneven curves.
            p.turn(side * (158 - leaf * 24));
            p.from(0, -38)
                .curve(9 * side, -32, 9 * side, -22, 0, -18)
                .curve(-6 * side, -24, -6 * side, -32, 0, -38)
                .close();
            contour(p, Paint::down(-38, -18, kGreen.lighter(0.4), kGreen.darker(0.25)), 2.2);
            p.restore();
        }
    p.star(0, 0, 24, 10.5, 5);
    contour(p, Paint::down(-24, 22, Ink(0xFFF3A8), Ink(0xF09A24)), 3);
}

void claw(Painter& p, Ink) {
    p.box(-4, -46, 8, 24, 2);
    contour(p, kSteel, 2.4);
    p.box(-14, -26, 28, 13, 5);
    contour(p, metal(-26, -13, kRed), 2.8);
    for (const double ear : {-14.0, 14.0}) {
        p.circle(ear, 6, 8);
        contour(p, Ink(0xF2A0B4), 2.6);
    }
    p.circle(0, 20, 21);
    contour(p, Paint::radial(-7, 12, 32, {{0, Ink(0xFFE0E8)}, {1, Ink(0xEE88A4)}}), 3);
    for (const double eye : {-8.0, 8.0}) p.circle(eye, 17, 3).fill(kOutline);
    p.ellipse(0, 24, 4, 3).fill(kOutline);
    // The prongs close over the toy and are drawn after it; they start within the hub, which ends
    // at -13.
    for (const double side : {-1.0, 1.0})
        p.from(side * 10, -14)
            .curve(side * 38, -10, side * 36, 12, side * 20, 24)
            .strokeKeep(kOutline, 9)
            .stroke(kSteel.lighter(0.3), 4.6);
}

void endlessGift(Painter& p, Ink) {
    at(p, 0, -6, 0.86, 0, giftBox, kPurple);
    // One path shaped like a lying eight. It passes (0, 26) halfway with the same direction on
    // both sides, since the control points (12, 44) and (-12, 8) lie in line with it; moving one
    // of them alone would make a kink at the crossing.
    p.from(0, 26)
        .curve(12, 8, 38, 12, 38, 26)
        .curve(38, 40, 12, 44, 0, 26)
        .curve(-12, 8, -38, 12, -38, 26)
        .curve(-38, 40, -12, 44, 0, 26)
        .strokeKeep(kOutline, 11)
        .stroke(kYellow, 6);
}

// --- beside the player's head ----------------------------------------------------------------------------

void letter(Painter& p, Ink) {
    p.box(-36, -24, 72, 50, 5);
    contour(p, Paint::down(-24, 26, kCream, Ink(0xE4C896)), 3);
    // The flap is just a folded line from corner to corner; the seal hides its lowest point at (0,
    // 8).
    p.from(-35, -22).line(0, 8).line(35, -22).strokeKeep(kOutline, 4).stroke(Ink(0x8A6A48), 1.6);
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
    // The upper sand starts at half height and ends in a point at the neck, while the lower heap
    // spreads over the floor. Both come after the glass, as they would vanish under its fill.
    p.from(-15, -16).line(15, -16).curve(12, -8, 3, -6, 0, 0).curve(-3, -6, -12, -8, -15, -16).close();
    p.fill(kOrange);
    p.from(-19, 30).curve(-12, 10, 12, 10, 19, 30).close();
    p.fill(kOrange.lighter(0.15));
    // The lids are laid last, over the ends of the glass at -32 and 32; each brings its own
    // gradient across its height of 10.
    for (const double y : {-38.0, 30.0}) {
        p.box(-29, y, 58, 10, 4);
        contour(p, metal(y, y + 10, kGold), 2.8);
    }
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
    for (const double x : {-16.0, 12.0})
        p.from(x, x < 0 ? 20 : 2).line(x + 8, x < 0 ? 37 : 26).strokeKeep(kOutline, 9).stroke(kGold, 5);
    // The second sound wave is the first one shifted to the upper left, by slightly different
    // amounts per point, so it doesn't run quite parallel.
    for (int wave = 0; wave < 2; ++wave)
        p.from(-10 - wave * 12, -16 - wave * 4)
            .curve(-4 - wave * 10, -28 - wave * 5, 4 - wave * 8, -32 - wave * 5, 12 - wave * 6,
                   -33 - wave * 5)
            .strokeKeep(kOutline, 7)
            .stroke(kYellow, 3.6);
}

void notice(Painter& p, Ink) {
    at(p, 0, 0, 1.2, 0, scroll, kBronze);
    p.box(-6, -22, 12, 26, 5);
    contour(p, kRed, 2.6);
    p.circle(0, 14, 6.5);
    contour(p, kRed, 2.6);
}

void speech(Painter& p, Ink) {
    // The tail comes first: its two upper ends lie inside the bubble's ellipse, which then covers
    // the open side.
    p.from(-14, 18).line(-26, 40).line(8, 22);
    contour(p, Ink(0x3E8AC8), 3);
    p.ellipse(0, -4, 40, 29);
    contour(p, Paint::down(-33, 25, Ink(0x9FDcFF), Ink(0x3E8AC8)), 3);
    for (const double x : {-17.0, 0.0, 17.0}) {
        p.circle(x, -4, 5.5);
        contour(p, kCream, 2);
    }
}

// --- others that open by and by ---------------------------------------------------------------------------

void merchant(Painter& p, Ink) {
    for (int i = 0; i < 5; ++i) {
        // Five strips of 15.2 make an awning 76 wide from -38. Even strips are red, so both outer
        // ones are.
        const double x = -38 + i * 15.2;
        p.from(x + 3, -34).line(x + 14, -34).line(x + 15.2, -10).curve(x + 13, -2, x + 2, -2, x, -10).close();
        contour(p, i % 2 ? kCream : kRed, 2.4);
    }
    for (const double x : {-31.0, 25.0}) {
        p.box(x, -10, 6, 24);
        contour(p, kBrown, 2.4);
    }
    p.box(-34, 4, 68, 32, 4);
    contour(p, Paint::down(4, 36, Ink(0xD89A5A), Ink(0x8A5228)), 3);
    roundCoin(p, 0, 18, 14, Ink(0xFFCB3A), "");
}

void halberds(Painter& p, Ink) {
    // The shaft and both blades are drawn upright and then leaned by 34 degrees; scaling by side
    // first turns the lean round for the second weapon.
    for (const double side : {1.0, -1.0}) {
        p.save();
        p.scale(side, 1);
        p.turn(34);
        p.from(0, 44).line(0, -24).strokeKeep(kOutline, 8).stroke(kRed, 4);
        p.from(-5, -22).line(0, -48).line(5, -22).close();
        contour(p, kSteel.lighter(0.3), 2.4);
        p.from(5, -26).curve(24, -36, 24, -6, 6, -8).close();
        contour(p, kSteel, 2.4);
        p.restore();
    }
}

// Devices.cpp defines an art::drum too. kFeatures stands in the same unnamed namespace as this
// one, so the name there finds this drum.
void drum(Painter& p, Ink) {
    p.ellipse(0, 10, 36, 26);
    contour(p, Paint::down(-16, 36, Ink(0xE0543A), Ink(0x8A1E1C)), 3);
    p.ellipse(0, -4, 36, 18);
    contour(p, kGold, 3);
    p.ellipse(0, -5, 29, 13);
    contour(p, Paint::radial(-6, -9, 34, {{0, Ink(0xFFFBEA)}, {1, Ink(0xE0C490)}}), 2);
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 34, -42).line(side * 8, -12).strokeKeep(kOutline, 8).stroke(kBrown.lighter(0.3), 4);
        p.circle(side * 8, -11, 6);
        contour(p, kCream, 2.2);
    }
}

void sphere(Painter& p, Ink) {
    p.circle(0, 0, 36).strokeKeep(kOutline, 12).stroke(metal(-36, 36, kGold), 7);
    // Two flat ellipses tilted against one another look like rings around the ball, which is drawn
    // after them and hides their middle.
    for (const double tilt : {-35.0, 30.0}) {
        p.save();
        p.turn(tilt);
        p.ellipse(0, 0, 34, 12).strokeKeep(kOutline, 9).stroke(kBronze.lighter(0.2), 5);
        p.restore();
    }
    p.circle(0, 0, 13);
    contour(p, Paint::radial(-4, -5, 18, {{0, Ink(0xE6FBFF)}, {0.5, Ink(0x5AB4D4)}, {1, Ink(0x25607A)}}),
            2.6);
}

void tower(Painter& p, Ink) {
    p.save();
    p.scale(0.86, 0.86);
    double foot = 48;
    for (int floor = 0; floor < 3; ++floor)
        foot = floorWithRoof(p, 0, foot, 27 - floor * 5.5, 21 - floor * 2, "w", {Ink(0x3A7C82)},
                             21 - floor * 2) -
               1;
    // Adding 3 takes back the last less 1 and goes 2 further down, the same 2 the shrine uses to
    // set its finial into the roof.
    finial(p, 0, foot + 3, 13);
    p.restore();
}

void tomb(Painter& p, Ink) {
    p.from(-42, 36).curve(-34, -30, -16, -40, 0, -40).curve(16, -40, 34, -30, 42, 36).close();
    contour(p, Paint::down(-40, 36, Ink(0x9ABF74), Ink(0x4E6E3E)), 3);
    // The arc from 180 to 360 degrees passes over the top and joins the two upright sides of the
    // doorway; its radius of 20 has to match their distance from the middle.
    p.from(-20, 36).line(-20, 6).arc(0, 6, 20, 180, 360).line(20, 36).close();
    p.fillKeep(Paint::radial(0, 30, 42, {{0, Ink(0x9BF5D8)}, {0.4, Ink(0x2F8A7E)}, {1, Ink(0x14202A)}}))
        .strokeKeep(kOutline, 9)
        .stroke(Ink(0xCFC6B0), 5);
}

/// Mountains and rivers, seen through a round window.
void realm(Painter& p, Ink) {
    p.circle(0, 0, 38);
    contour(p, metal(-38, 38, kGold), 3);
    p.circle(0, 0, 31);
    p.save();
    // The window's path is kept by the fill and then used as the clip, so hills, meadow and river
    // may run to 36 although the radius is 31. Restore lifts the clip again.
    p.fillKeep(Paint::down(-31, 20, Ink(0x6FB4D8), Ink(0xFBE6B4))).clip();
    p.polygon({{-36, 16}, {-16, -18}, {-4, 0}, {10, -26}, {36, 16}});
    contour(p, Paint::down(-26, 16, Ink(0x4E8A96), Ink(0xA8CBC0)), 2.2);
    p.from(-36, 10).curve(-16, 0, 8, 14, 36, 4).line(36, 36).line(-36, 36).close();
    contour(p, Paint::down(4, 32, Ink(0x9CC45E), Ink(0x5A8A42)), 2.2);
    p.from(4, 9).curve(-12, 16, 18, 20, -2, 34).line(16, 34).curve(30, 20, -2, 16, 9, 9).close();
    p.fill(Ink(0x7FD0E4));
    p.restore();
    // Stroked after the clip is gone; within it the outer half of the line would be cut off, and
    // before the hills they would cover it.
    p.circle(0, 0, 31).stroke(kOutline, 2.4);
}

void divineBlade(Painter& p, Ink) {
    glow(p, 48, Ink(0xFFE58A, 0.95));
    at(p, 0, 0, 1.25, -42, blade, Ink(0x3F8AC8));
}

void anvil(Painter& p, Ink) {
    p.from(-42, -4)
        .curve(-24, -8, -20, -8, -10, -8)
        .line(36, -8)
        .line(34, 6)
        .curve(16, 8, 14, 16, 24, 32)
        .line(-18, 32)
        .curve(-8, 16, -10, 8, -42, -4)
        .close();
    contour(p, Paint::down(-8, 32, kSteel, Ink(0x4A525C)), 3);
    p.save();
    // The hammer's origin is where the handle meets the head, so the turn swings both about that
    // point, above the anvil.
    p.move(10, -22);
    p.turn(-32);
    p.box(-4, 0, 8, 34, 3);
    contour(p, kBrown.lighter(0.2), 2.4);
    p.box(-18, -13, 36, 18, 4);
    contour(p, metal(-13, 5, kSteel), 2.8);
    p.restore();
}

// Stands in the table three times, in green, orange and blue; the inner flame is derived from the
// same ink and pales towards its foot.
void flames(Painter& p, Ink ink) {
    p.from(-26, 30)
        .curve(-46, -6, -10, -12, -12, -42)
        .curve(10, -28, 4, -16, 12, -18)
        .curve(14, -24, 20, -26, 20, -32)
        .curve(40, -8, 38, 18, 26, 32)
        .curve(12, 42, -14, 42, -26, 30)
        .close();
    contour(p, Paint::down(-42, 38, ink.lighter(0.15), ink.darker(0.2)), 3);
    p.from(-13, 32)
        .curve(-24, 10, 0, 8, 0, -10)
        .curve(16, 4, 18, 22, 12, 32)
        .curve(4, 38, -6, 38, -13, 32)
        .close();
    p.fill(Paint::down(-10, 36, ink.lighter(0.5), Ink(0xFFFBE0)));
}

void risingStar(Painter& p, Ink) {
    p.star(0, 2, 42, 18, 5);
    contour(p, Paint::down(-40, 38, Ink(0xFFF3A8), Ink(0xF09A24)), 3);
    p.star(0, 2, 24, 10, 5).fill(Ink(0xFFFBE0, 0.7));
}

void knot(Painter& p, Ink) {
    // The gold ring comes second and lies over the red one wherever they cross.
    for (const double side : {-1.0, 1.0}) {
        p.ring(side * 15, 0, 25, 13);
        contour(p, metal(-25, 25, side < 0 ? kRed.lighter(0.1) : kGold), 2.8);
    }
    p.save();
    // Inside this box alone, x from -15 to 0 and y from -30 to 0, the red ring is drawn once more
    // and comes to the top. Below y 0 the gold stays uppermost, so the two seem linked. The ring
    // has to repeat the numbers of the first one.
    p.box(-15, -30, 15, 30).clip();
    p.ring(-15, 0, 25, 13);
    contour(p, metal(-25, 25, kRed.lighter(0.1)), 2.8);
    p.restore();
}

void pickaxe(Painter& p, Ink) {
    // The gems are drawn before save, so they don't turn with the tool that lies over them.
    gem(p, -18, 22, 15, kBlue);
    gem(p, 14, 27, 12, kPurple);
    p.save();
    p.turn(38);
    p.box(-4.5, -28, 9, 66, 3);
    contour(p, kBrown.lighter(0.25), 2.6);
    p.from(-36, -16).curve(-20, -38, 20, -38, 36, -16).curve(18, -28, -18, -28, -36, -16).close();
    contour(p, Paint::down(-34, -16, kSteel.lighter(0.4), Ink(0x6A747E)), 2.8);
    p.restore();
}

void retinue(Painter& p, Ink) {
    // The middle figure is last and largest and so stands before its two companions.
    person(p, -22, 0, 0.75, kGreen, Ink(0x4A3024));
    person(p, 22, 0, 0.75, kPurple, Ink(0x4A3024));
    person(p, 0, 6, 1.02, kRed, Ink(0x2E2430));
}

void gate(Painter& p, Ink) {
    p.from(-34, 38).line(-34, -4).arc(0, -4, 34, 180, 360).line(34, 38).close();
    p
        .fillKeep(Paint::radial(
            0, 4, 46, {{0, Ink(0xFFF7E0)}, {0.3, Ink(0xBBA6FF)}, {0.7, Ink(0x6A4AC4)}, {1, Ink(0x2A2260)}}))
        .strokeKeep(kOutline, 12)
        .stroke(metal(-38, 38, kGold), 7);
    // Three arms a third of a turn apart make the swirl. They start from (0, 4), the centre of the
    // radial light as well.
    for (int arm = 0; arm < 3; ++arm) {
        p.save();
        p.move(0, 4);
        p.turn(arm * 120);
        p.from(3, 0).curve(16, -4, 22, 10, 12, 20).stroke(Ink(0xFFFFFF, 0.85), 3.4);
        p.restore();
    }
}

void shrine(Painter& p, Ink) {
    p.save();
    p.scale(0.82, 0.82);
    stoneBase(p, 0, 46, 48, 9);
    // The inner call draws the building before the finial, since its result is an argument: the
    // height at which the roof ended. The floor stands at 37, where the base of 9 over 46 ends.
    finial(p, 0, floorWithRoof(p, 0, 37, 34, 34, "wow", {Ink(0x2F6E9A)}, 36) + 2, 17);
    p.restore();
}

// The ink counts just for functions that name their parameter; those with an unnamed Ink choose
// their own colours, and their rows leave it blank.
struct Feature {
    std::string_view name;
    Thing paint;
    Ink ink;
};
// The first row doubles as the picture for names that aren't found. Some functions appear more
// than once and differ by the ink alone, such as demonMask in purple and in red.
constexpr Feature kFeatures[] = {
    {"formation", grid, {}},
    {"hero", warHelmet, {}},
    {"bag", bundle, {}},
    {"artifact", tripod, {}},
    {"friend", friends, {}},
    {"fight", crossedSwords, {}},
    {"task", taskScroll, {}},
    {"legion", warBanner, kRed},
    {"sign", signIn, kRed},
    {"welfare", redEnvelope, {}},
    {"activity", fireworks, {}},
    {"gift", giftBox, kRed},
    {"kingroad", crown, {}},
    {"newertask", bullseye, kRed},
    {"newernext", bullseye, kBlue},
    {"osrank", trophy, {}},
    {"recharge", ingots, {}},
    {"createrole", birthMask, {}},
    {"bar50", wineJar, {}},
    {"sevendays", sevenDays, kOrange},
    {"battlepass", tally, {}},
    {"firstbuy", firstPurchase, {}},
    {"friendboss", demonMask, kPurple},
    {"limithero", heroCardWithStar, {}},
    {"robber", treasureMap, {}},
    {"privilege", coupon, kPurple},
    {"limitforce", timedBattle, {}},
    {"worldboss", dragon, {}},
    {"legionwar", crossedBanners, {}},
    {"turntable", wheel, {}},
    {"logindiamond", diamond, {}},
    {"season", laurel, {}},
    {"dolls", claw, {}},
    {"infinitegift", endlessGift, {}},
    {"mail", letter, {}},
    {"online", hourglass, {}},
    {"horn", warHorn, {}},
    {"notice", notice, {}},
    {"chat", speech, {}},
    {"shop", merchant, {}},
    {"arena", halberds, {}},
    {"trial", drum, {}},
    {"tech", sphere, {}},
    {"nightmare", demonMask, kRed},
    {"tower", tower, {}},
    {"expedition", tomb, {}},
    {"world", realm, {}},
    {"god", divineBlade, {}},
    {"smelt", anvil, {}},
    {"renew", flames, kGreen},
    {"gems", jewel, kPurple},
    {"refine", flames, kOrange},
    {"star", risingStar, {}},
    {"fate", knot, {}},
    {"soul", flames, kBlue},
    {"mine", pickaxe, {}},
    {"retinue", retinue, {}},
    {"crossserver", gate, {}},
    {"temple", shrine, {}},
    {"food", sack, {}},
};

/// The icons of new features and of the daily tasks are named after what they say.
constexpr std::pair<std::string_view, std::string_view> kOtherNames[] = {
    {"haoYou", "friend"},
    {"liaoTian", "chat"},
    {"liaotian", "chat"},
    {"riChangRenWu", "task"},
    {"jingJiChang", "arena"},
    {"jingjichang", "arena"},
    {"wuJiangShiLian", "trial"},
    {"xueFu", "tech"},
    {"school", "tech"},
    {"kaiGongFuLi", "sign"},
    {"riChangTuiTu", "fight"},
    {"jingYingFuBen", "hero"},
    {"gouMaiShangPin", "shop"},
    {"jiuGuanChouKa", "limithero"},
    {"jinBiDuiHuan", "recharge"},
    {"liangCaoDuiHuan", "food"},
    {"zhuangBeiQiangHua", "god"},
    {"zhuangBeiLianHua", "smelt"},
    {"haoYouQieCuo", "nightmare"},
    {"haoYouJiaoHu", "friend"},
    {"wuJiangXiuLian", "renew"},
    {"jingJiTiaoZhan", "arena"},
    {"diGongTanXian", "tower"},
    {"yongChuangBaGua", "expedition"},
    {"kuangYeShiJie", "world"},
    {"shiJieRenWu", "robber"},
    {"junTuanJuanXian", "legion"},
    {"kuangZhan", "mine"},
};

void paintFeature(Painter& p, std::string_view name, double size) {
    // The loop goes on after a match with the new name. That does no harm as long as no name on
    // the right also stands on the left; otherwise one replacement would lead to another,
    // depending on the order of rows.
    for (const auto& [other, usual] : kOtherNames)
        if (name == other) name = usual;
    const auto* found = std::ranges::find(kFeatures, name, &Feature::name);
    // An unknown name isn't an error: it shows the picture of "formation".
    const Feature& shown = found == std::end(kFeatures) ? kFeatures[0] : *found;
    p.save();
    p.move(p.width() / 2, p.height() / 2);
    // Width and height are scaled apart, so an icon on an oblong canvas is stretched. On one 80
    // wide, 100 units become 80 pixels at size 1, and the factor at size 0.86 is 0.688.
    p.scale(p.width() / 100 * size, p.height() / 100 * size);
    shown.paint(p, shown.ink);
    p.restore();
}

}  // namespace

void feature(Painter& p, const Subject& subject) { paintFeature(p, subject.stem, 1); }

void framedFeature(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h)
        .fill(Paint::radial(w / 2, h * 0.4, w * 0.75,
                            {{0, Ink(0x7A8FB4)}, {0.6, Ink(0x3E4F74)}, {1, Ink(0x1C2540)}}));
    constexpr std::string_view kAnnounced = "newfun_";
    const std::string_view name = subject.stem;
    // The prefix is cut off before the lookup, so the rest may be a name from either table:
    // "newfun_xueFu" becomes "xueFu" and then "tech". The 0.86 leaves room for the background
    // around the icon.
    paintFeature(p, name.starts_with(kAnnounced) ? name.substr(kAnnounced.size()) : name, 0.86);
}

void featurePlate(Painter& p, const Subject&) {
    // Taken from the width alone, so the plate expects a square. The 3 units kept free hold the
    // shadow, which lies 2 lower and still ends 1 above the lower edge.
    const double x = p.width() / 2, radius = x - 3;
    p.circle(x, x + 2, radius).fill(Ink(0x160C08, 0.4));
    p.circle(x, x, radius).fillKeep(metal(0, x * 2, kGold.darker(0.1))).stroke(kOutline, 2.4);
    p.circle(x, x, radius * 0.88)
        .fillKeep(Paint::radial(x, x * 0.7, radius * 1.2,
                                {{0, Ink(0x8A3A30)}, {0.6, Ink(0x5A1E1C)}, {1, Ink(0x2E1012)}}))
        .stroke(kOutline, 2);
}

void battleEmblem(Painter& p, const Subject&) {
    // The rays go up to 1.1 times r, and 1.1 * 0.86 is 0.946, so they end inside the glow of
    // radius x. At 200 wide r is 86 and the long tips reach 94.6.
    const double x = p.width() / 2, y = p.height() / 2, r = x * 0.86;
    p.circle(x, y, x).fill(Paint::radial(
        x, y, x, {{0, Ink(0xFFB040, 0.9)}, {0.75, Ink(0xFF8A20, 0.55)}, {1, Ink(0xFF8A20, 0)}}));
    for (int spike = 0; spike < 16; ++spike) {
        p.save();
        p.move(x, y);
        // Sixteen steps of 22.5 degrees close the circle. Even rays are longer, 1.1 against 1.02,
        // and their feet at 0.84 vanish under the disc of 0.9 drawn after the loop.
        p.turn(spike * 22.5);
        p.polygon({{-9, static_cast<float>(-r * 0.84)},
                   {0, static_cast<float>(-r * (spike % 2 ? 1.02 : 1.1))},
                   {9, static_cast<float>(-r * 0.84)}});
        contour(p, metal(-r * 1.1, -r * 0.8, kGold), 2.4);
        p.restore();
    }
    p.circle(x, y, r * 0.9);
    contour(p, metal(y - r, y + r, kGold), 3);
    p.circle(x, y, r * 0.77);
    contour(p, Paint::radial(x, y * 0.75, r, {{0, Ink(0xFF8A4A)}, {0.5, Ink(0xD2342A)}, {1, Ink(0x6E1418)}}),
            3);
    p.circle(x, y, r * 0.7).stroke(kGold.faded(0.7), 1.6);
}

void headPlate(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    // Holds its strength on the left and dies away to the right edge, mostly after 0.62 of the
    // width; shared by the bar and its two lines so that they fade together.
    const auto fading = [&](Ink ink) {
        return Paint::linear(0, 0, w, 0, {{0, ink}, {0.62, ink.faded(0.85)}, {1, ink.faded(0)}});
    };
    p.box(0, 0, w, h * 0.8).fill(fading(Ink(0x2A1512, 0.86)));
    p.box(0, h * 0.8, w, 2.4).fill(fading(kGold));
    p.box(0, h * 0.8 + 4, w * 0.8, 1).fill(fading(kGold.faded(0.5)));
    p.circle(h * 0.5, h * 0.48, h * 0.52)
        .fill(Paint::radial(h * 0.5, h * 0.48, h * 0.52,
                            {{0, Ink(0x2A1512, 0.9)}, {0.85, Ink(0x2A1512, 0.7)}, {1, Ink(0x2A1512, 0)}}));
}

void menuPlate(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    // The reverse of the fading in headPlate: nothing at the left edge, 0.9 by 0.3 of the width,
    // full strength at the right.
    const auto fading = [&](Ink ink) {
        return Paint::linear(0, 0, w, 0, {{0, ink.faded(0)}, {0.3, ink.faded(0.9)}, {1, ink}});
    };
    // Begins at 0.34 of the height and is a whole h tall, so it runs beyond the lower edge and
    // leaves no gap there.
    p.box(0, h * 0.34, w, h).fill(fading(Ink(0x3A1C16, 0.92)));
    p.box(0, h * 0.34, w, h * 0.3).fill(fading(Ink(0x7A3A26, 0.4)));
    // The dark line covers 2 above to 1 below the band's edge and the gold one the next 3, so they
    // join without a gap; the thin line follows 3 further down.
    p.box(0, h * 0.34 - 2, w, 3).fill(fading(kOutline));
    p.box(0, h * 0.34 + 1, w, 3).fill(fading(kGold));
    p.box(0, h * 0.34 + 7, w, 1.2).fill(fading(kGold.faded(0.45)));
}

}  // namespace art
