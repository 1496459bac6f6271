/*
 * Paints the icons for daily and recurring offers, and defines the gift box, crown and cup that
 * other icon painters build on. Each icon is drawn around the origin, rear shapes first. The table
 * near the end ties a feature's name to a painter and an optional ink, which lets one painter
 * serve several features in different colours. The shared motifs stand outside the unnamed
 * namespace so that code in other files can reach them; the painters here call them directly or
 * through the table.
 */
#include <array>
#include <cmath>

#include "art/home/FeatureIcons.h"

// What the day brings.
namespace art {

namespace {

using namespace palette;

// Serves two icons: with a number the sheet shows it in the ink of its header, and with an empty
// one it shows a green tick.
void calendar(Painter& p, std::string_view number, Ink ink) {
    p.box(-33, -30, 66, 66, 8);
    contour(p, Paint::down(-30, 36, kCream, Ink(0xE6CDA0)), 3);
    // The header repeats the sheet's upper corners by hand, as its lower edge at -8 must stay
    // straight.
    p.from(-33, -8)
        .line(-33, -22)
        .curve(-33, -28, -30, -30, -25, -30)
        .line(25, -30)
        .curve(30, -30, 33, -28, 33, -22)
        .line(33, -8)
        .close();
    contour(p, Paint::down(-30, -8, ink.lighter(0.2), ink.darker(0.15)), 3);
    for (const double x : {-17.0, 17.0}) {
        p.box(x - 4, -40, 8, 18, 4);
        contour(p, kSteel, 2.4);
    }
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
    // Painted after its neighbours, as it overlaps them: their centres are 17 away, while the
    // radii add up to 23.
    roundCoin(p, 0, 33, 12, Ink(0xFFD55A), "");
}

void fireworks(Painter& p, Ink) {
    constexpr std::array<Ink, 3> kColors{0xFF6A4A, 0xFFD24A, 0x6AC8FF};
    for (int burst = 0; burst < 3; ++burst) {
        // Place, size and colour are lists with one entry for each burst, so another burst needs
        // an entry in all of them.
        const double x = std::array{-16.0, 20.0, 2.0}[burst], y = std::array{-12.0, -18.0, 18.0}[burst],
                     size = std::array{27.0, 20.0, 24.0}[burst];
        for (int ray = 0; ray < 10; ++ray) {
            // In radians: 0.628 is a tenth of a full turn, so ten rays go round once. Adding the
            // burst's number turns each one differently.
            const double turn = ray * 0.628 + burst;
            // The rays start at 0.28 of the size and the core ends at 0.2, so a gap stays between
            // them: 7.6 against 5.4 in the first burst.
            p.from(x + std::cos(turn) * size * 0.28, y + std::sin(turn) * size * 0.28)
                .line(x + std::cos(turn) * size, y + std::sin(turn) * size);
            p.strokeKeep(kOutline, 7).stroke(ray % 2 ? kColors[burst] : kColors[burst].lighter(0.45), 4);
        }
        p.circle(x, y, size * 0.2);
        contour(p, kCream, 2);
    }
}

void bullseye(Painter& p, Ink ink) {
    // From the largest to the smallest, since each disc covers the middle of the one before and
    // leaves a ring 9 wide. Only the outermost gets the thick outline.
    for (const auto& [radius, fill] : {std::pair{36.0, ink}, {27.0, kCream}, {18.0, ink}, {9.0, kCream}}) {
        p.circle(-2, 4, radius);
        contour(p, fill, radius > 30 ? 3 : 1.8);
    }
    // The shaft starts at the centre of the discs, (-2, 4), so the arrow has to move with them.
    p.from(-2, 4).line(30, -28).strokeKeep(kOutline, 8).stroke(kBrown.lighter(0.35), 4);
    p.from(24, -22).line(26, -38).line(38, -44).line(37, -32).line(44, -28).line(32, -22).close();
    contour(p, kYellow, 2.6);
}

void trophy(Painter& p, Ink) {
    goldenCup(p);
    p.write("1", 0, -14, {26, kCream, Ink(0x8A4A14), 2, true, 0});
}

void ingots(Painter& p, Ink) {
    at(p, -19, 18, 0.55, 0, ingot, kYellow);
    at(p, 19, 18, 0.55, 0, ingot, kYellow);
    // The upper ingot comes last and lies over the two that carry it.
    at(p, 0, -4, 0.63, 0, ingot, kYellow);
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
    // Eye, brow and cheek are given once and mirrored through the factor on x.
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
    // The cord hides the seam where jar and cover meet at -20.
    p.from(-17, -20).line(17, -20).strokeKeep(kOutline, 8).stroke(kGold, 4);
    p.save();
    p.move(0, 9);
    p.turn(45);
    p.box(-13, -13, 26, 26, 2);
    contour(p, Ink(0xE23A2E), 2.2);
    // The turn ends here so that the sign stands upright on the lozenge. Both are centred on (0,
    // 9).
    p.restore();
    p.write("酒", 0, 9, {21, kCream, kOutline, 1, true, 0});
}

void tally(Painter& p, Ink) { at(p, 0, 0, 1.26, 0, token, kOrange); }

void firstPurchase(Painter& p, Ink) {
    glow(p, 48, Ink(0xFFF0A0, 0.75));
    at(p, 0, 4, 1.22, 0, pouch, kRed);
    p.write("首", 0, 15, {24, kCream, kOutline, 2, true, 0});
    gem(p, -22, 28, 11, kBlue);
    gem(p, 24, 27, 10, kPurple);
}

// The rows without an ink belong to painters that ignore it. One that begins to use its ink needs
// a colour in its row as well.
const FeatureIcons registered = {
    {"sign", signIn, kRed},         {"welfare", redEnvelope},    {"activity", fireworks},
    {"gift", giftBox, kRed},        {"kingroad", crown},         {"newertask", bullseye, kRed},
    {"newernext", bullseye, kBlue}, {"osrank", trophy},          {"recharge", ingots},
    {"createrole", birthMask},      {"bar50", wineJar},          {"sevendays", sevenDays, kOrange},
    {"battlepass", tally},          {"firstbuy", firstPurchase},
};

}  // namespace

// The lid overlaps the box by 4 and is painted after it, so no gap shows between them. The ribbon
// then runs over both, from -18 to 36, and the knot comes last to hide the point where the two
// loops of the bow meet.
void giftBox(Painter& p, Ink ink) {
    p.box(-30, -6, 60, 42, 4);
    contour(p, Paint::down(-6, 36, ink.lighter(0.15), ink.darker(0.3)), 3);
    p.box(-36, -18, 72, 16, 4);
    contour(p, Paint::down(-18, -2, ink.lighter(0.35), ink), 3);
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

// The ink is ignored: the crown is gold whatever colour a caller passes.
void crown(Painter& p, Ink) {
    glow(p, 46, Ink(0xFFE08A, 0.6));
    p.from(-36, 22).line(-40, -18).line(-20, 2).line(0, -34).line(20, 2).line(40, -18).line(36, 22).close();
    contour(p, Paint::down(-34, 22, Ink(0xFFF0A0), Ink(0xE09A2A)), 3);
    p.box(-37, 17, 74, 15, 5);
    contour(p, metal(17, 32, kGold), 3);
    for (const double x : {-40.0, 0.0, 40.0}) {
        // Each ball sits 2 above its point: the middle point reaches -34 and the outer ones -18.
        p.circle(x, x == 0 ? -36 : -20, 6);
        contour(p, kRed.lighter(0.2), 2.2);
    }
    for (const double x : {-20.0, 0.0, 20.0}) gem(p, x, 24, 6, x == 0 ? kRed : kBlue);
}

// Leaves the front of the bowl bare, so that callers can put their own sign on it, such as a star
// or a number, after this returns.
void goldenCup(Painter& p) {
    // The handles come before the bowl, which covers their upper ends: they start at 20 from the
    // middle, inside its rim of 26.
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
}

}  // namespace art
