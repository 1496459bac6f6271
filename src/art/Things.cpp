/*
 * Draws small things from plain shapes around the origin, in layers from back to front, so that
 * later shapes hide the seams of earlier ones. Most lay a path on the Painter and hand it to
 * contour, which fills and outlines it; metal supplies the shading of rims and fittings. The
 * things share one signature and can be passed around as a Thing, and onDisc moves and scales the
 * Painter before it calls one. Those that leave the ink unnamed keep their own colours whatever
 * the caller passes.
 */
#include "art/Things.h"

namespace art {

using namespace palette;

// The ink itself sits at 0.35 of the height and the darkest band at 0.65; the lighter foot looks
// like reflected light. From -30 to 32 that puts them at y -8.3 and 10.3. Both ends must be in the
// coordinates of the shape that is filled.
Paint metal(double top, double bottom, Ink ink) {
    return Paint::linear(
        0, top, 0, bottom,
        {{0, ink.lighter(0.55)}, {0.35, ink}, {0.65, ink.darker(0.3)}, {1, ink.lighter(0.1)}});
}

// The path has to be laid before the call. fillKeep leaves it in place for the stroke, which comes
// second so that the fill can't cover the line.
void contour(Painter& p, const Paint& fill, double pen) { p.fillKeep(fill).stroke(kOutline, pen); }

void gem(Painter& p, double x, double y, double r, Ink ink) {
    // Corners are given in units of the radius, so the gem and its pen grow together: with r 29
    // the lower tip at 0.9 lies 26.1 below the centre.
    const auto at = [&](double dx, double dy) {
        return Vec2{static_cast<float>(x + dx * r), static_cast<float>(y + dy * r)};
    };
    p.polygon({at(-0.55, -0.62), at(0.55, -0.62), at(0.95, -0.12), at(0, 0.9), at(-0.95, -0.12)});
    p.fillKeep(Paint::down(y - r, y + r, ink.lighter(0.5), ink.darker(0.25))).stroke(kOutline, r * 0.12);
    // The four facets lie over the outlined body and share its corners and the points at ±0.3, so
    // moving one corner means moving it in each polygon that uses it. Light falls from above, and
    // the lower right facet is darkened.
    p.polygon({at(-0.55, -0.62), at(-0.3, -0.12), at(-0.95, -0.12)}).fill(ink.lighter(0.75).faded(0.8));
    p.polygon({at(-0.3, -0.12), at(0.3, -0.12), at(0, 0.9)}).fill(ink.lighter(0.55).faded(0.75));
    p.polygon({at(0.55, -0.62), at(0.3, -0.12), at(0, -0.62)}).fill(Ink(1, 1, 1, 0.55));
    p.polygon({at(0.95, -0.12), at(0.3, -0.12), at(0, 0.9)}).fill(ink.darker(0.3).faded(0.5));
}

void roundCoin(Painter& p, double x, double y, double r, Ink ink, std::string_view glyph) {
    // This disc is the outline: it is larger than the coin and set lower, so the rim shows 0.13 r
    // below but only 0.01 r above. For r 17 that is about 2.2 and 0.2.
    p.circle(x, y + r * 0.06, r).fill(kOutline);
    p.circle(x, y, r * 0.93).fill(metal(y - r, y + r, ink));
    p.circle(x, y, r * 0.74)
        .fillKeep(Paint::radial(x, y - r * 0.35, r * 1.3, {{0, ink.lighter(0.4)}, {1, ink.darker(0.3)}}))
        .stroke(ink.darker(0.45), r * 0.06);
    // Without a glyph the coin gets a square hole of 0.48 r a side, otherwise the glyph takes the
    // middle.
    if (glyph.empty())
        p.box(x - r * 0.24, y - r * 0.24, r * 0.48, r * 0.48)
            .fillKeep(ink.darker(0.6))
            .stroke(ink.lighter(0.4), r * 0.06);
    else
        p.write(glyph, x, y, {r * 1.02, Ink(0xFFFBEA), ink.darker(0.68), r * 0.1, true, 0});
}

// The upper coin comes last because it overlaps both others: it reaches down to y 9, while they
// begin near -5.
void coins(Painter& p, Ink) {
    roundCoin(p, -15, 13, 17, Ink(0xFFC93A), "");
    roundCoin(p, 15, 12, 17, Ink(0xFFC93A), "");
    roundCoin(p, 0, -10, 19, Ink(0xFFD45A), "");
}
void jewel(Painter& p, Ink ink) { gem(p, 0, 0, 29, ink.lighter(0.15)); }
void scroll(Painter& p, Ink ink) {
    p.box(-21, -26, 42, 52, 2);
    contour(p, Paint::down(-26, 26, kPaper, kPaperDark));
    for (const double y : {-12.0, -2.0, 8.0}) p.from(-11, y).line(11, y).stroke(Ink(0x8A7050, 0.7), 2.2);
    // The rods cover the cut edges of the sheet at ±26 and stand out 8 beyond it on either side.
    for (const double y : {-27.0, 27.0}) {
        p.box(-29, y - 5, 58, 10, 5);
        contour(p, metal(y - 5, y + 5, ink));
    }
    p.circle(12, 15, 6).fill(kLacquer);
}
void book(Painter& p, Ink ink) {
    // The pages lie under the cover, shifted so that 4 of them show at the right and 3 at the
    // foot.
    p.box(-23, -28, 47, 57, 3);
    contour(p, kPaper);
    p.box(-25, -30, 45, 56, 3);
    contour(p, Paint::linear(-25, -30, 20, 26, {{0, ink.lighter(0.25)}, {1, ink.darker(0.3)}}));
    p.box(-15, -23, 13, 34, 1);
    contour(p, kPaper, 1.6);
    // The stitches run from the seam at x 12 to the cover's edge at 20, so the book is bound on
    // the right.
    for (const double y : {-22.0, -8.0, 6.0, 20.0}) p.from(12, y).line(20, y).stroke(kPaper, 1.6);
    p.from(12, -30).line(12, 26).stroke(kPaper, 1.6);
}
void bottle(Painter& p, Ink ink) {
    p.from(-8, -18)
        .curve(-8, -8, -25, -4, -25, 12)
        .curve(-25, 28, -14, 30, 0, 30)
        .curve(14, 30, 25, 28, 25, 12)
        .curve(25, -4, 8, -8, 8, -18)
        .close();
    contour(p, Paint::radial(-8, 4, 36, {{0, ink.lighter(0.6)}, {0.5, ink}, {1, ink.darker(0.4)}}));
    // The neck reaches from -26 to -17 and hides the flat top of the body at -18; the stopper then
    // stands on it.
    p.box(-9, -26, 18, 9, 2);
    contour(p, ink.lighter(0.3));
    p.from(-6, -26).curve(-9, -36, 9, -36, 6, -26).close();
    contour(p, kLacquer);
    p.ellipse(-11, 6, 4, 8).fill(Ink(1, 1, 1, 0.6));
}
void pouch(Painter& p, Ink ink) {
    p.from(-9, -13).curve(-32, 0, -30, 30, 0, 30).curve(30, 30, 32, 0, 9, -13).close();
    contour(p, Paint::radial(-8, 4, 38, {{0, ink.lighter(0.35)}, {1, ink.darker(0.35)}}));
    p.from(-9, -15).curve(-18, -28, -8, -30, 0, -25).curve(8, -30, 18, -28, 9, -15).close();
    contour(p, ink.lighter(0.12));
    // One path is stroked twice, wide and dark, then narrow and golden, which leaves an outline of
    // 1.7 on each side of the cord.
    p.from(-11, -14).line(11, -14).strokeKeep(kOutline, 7).stroke(kGold, 3.6);
    p.circle(0, 9, 9).stroke(kGold, 2.4);
}
void seal(Painter& p, Ink) {
    p.box(-22, 2, 44, 26, 3);
    contour(p, Paint::down(2, 28, kJade.lighter(0.5), kJade));
    p.from(-16, 2).curve(-18, -22, -6, -30, 2, -22).curve(14, -28, 20, -12, 15, 2).close();
    contour(p, Paint::down(-28, 2, kJade.lighter(0.7), kJade.lighter(0.1)));
    p.circle(-5, -13, 2.4).fill(kOutline);
    p.box(-22, 20, 44, 8, 2).fill(kLacquer.faded(0.85));
}
void blade(Painter& p, Ink ink) {
    // The sword is laid out upright, which keeps its numbers symmetric, and then tilted by the
    // turn. Without restore, whatever is drawn next would be tilted too.
    p.save();
    p.turn(42);
    p.from(0, -40).line(6, -31).line(6, 14).line(-6, 14).line(-6, -31).close();
    contour(p, Paint::linear(-6, 0, 6, 0, {{0, Ink(0xFFFFFF)}, {0.5, Ink(0xC9D2DC)}, {1, Ink(0x8794A4)}}));
    p.box(-14, 13, 28, 7, 3.5);
    contour(p, kGold);
    p.box(-3.5, 20, 7, 15, 2);
    contour(p, ink.darker(0.2));
    p.circle(0, 38, 4.4);
    contour(p, kGold);
    p.restore();
}
void armor(Painter& p, Ink ink) {
    p.from(-15, -28)
        .curve(-8, -18, 8, -18, 15, -28)
        .line(28, -20)
        .line(24, -4)
        .line(20, -2)
        .line(21, 28)
        .curve(8, 32, -8, 32, -21, 28)
        .line(-20, -2)
        .line(-24, -4)
        .line(-28, -20)
        .close();
    contour(p, Paint::linear(-26, -20, 24, 26, {{0, ink.lighter(0.45)}, {0.5, ink}, {1, ink.darker(0.4)}}));
    // Each row of plates sags by 3 in the middle, as the control points lie 4 lower. Ending at ±19
    // keeps the rows within the sides.
    for (const double y : {4.0, 13.0, 22.0})
        p.from(-19, y).curve(-8, y + 4, 8, y + 4, 19, y).stroke(kOutline.faded(0.55), 1.8);
    p.circle(0, -7, 8);
    contour(p, metal(-15, 1, kGold), 1.8);
}
void helmet(Painter& p, Ink ink) {
    // The plume goes first so that the shell, whose top is at y -18, covers its root.
    p.from(0, -22).curve(2, -40, 20, -38, 26, -20).curve(16, -26, 8, -20, 4, -14).close();
    contour(p, kLacquer);
    // The outline runs down both cheek guards to y 26 and climbs back to 8 between them, which
    // leaves the face open.
    p.from(-26, 12)
        .curve(-30, -28, 30, -28, 26, 12)
        .line(28, 26)
        .line(14, 22)
        .line(13, 8)
        .curve(6, 3, -6, 3, -13, 8)
        .line(-14, 22)
        .line(-28, 26)
        .close();
    contour(p, Paint::linear(-24, -18, 24, 20, {{0, ink.lighter(0.55)}, {0.5, ink}, {1, ink.darker(0.4)}}));
    p.from(-26, 6).curve(-14, -4, 14, -4, 26, 6).stroke(kGold, 4);
    p.polygon({{-5, -18}, {5, -18}, {0, 2}});
    contour(p, kGold, 1.8);
}
void pendant(Painter& p, Ink ink) {
    p.from(0, -36).line(0, -18).stroke(kLacquer, 4);
    p.ring(0, -1, 20, 8)
        .fillKeep(Paint::radial(-6, -8, 30, {{0, ink.lighter(0.7)}, {0.6, ink}, {1, ink.darker(0.35)}}))
        .stroke(kOutline, 2.4);
    // The threads start at the ring's lower edge, 19, and spread from ±2 to ±5.
    for (const double x : {-5.0, 0.0, 5.0}) p.from(x * 0.4, 19).line(x, 37).stroke(kLacquer.lighter(0.1), 3);
}
void boots(Painter& p, Ink ink) {
    p.from(-10, -30)
        .line(14, -30)
        .line(13, 6)
        .curve(16, 14, 17, 22, 16, 28)
        .line(-28, 28)
        .curve(-32, 14, -12, 12, -11, 2)
        .close();
    contour(p, Paint::linear(-20, -20, 16, 20, {{0, ink.lighter(0.35)}, {1, ink.darker(0.4)}}));
    // Cuff and sole are laid over the top and bottom edges of the leather, so they must follow it.
    p.box(-13, -33, 29, 9, 3);
    contour(p, kGold);
    p.box(-31, 25, 49, 6, 2);
    contour(p, kOutline.lighter(0.15), 1.6);
}
void token(Painter& p, Ink ink) {
    p.from(-17, -18)
        .line(-10, -30)
        .line(10, -30)
        .line(17, -18)
        .line(17, 24)
        .line(0, 32)
        .line(-17, 24)
        .close();
    contour(p, metal(-30, 32, ink.mixed(kGold, 0.5)));
    p.write("令", 0, 2, {27, Ink(0xFFF8E4), ink.darker(0.7), 2.4, true, 0});
}
void honour(Painter& p, Ink) {
    // The sign mirrors the strap. Both slant across the middle, the lighter right one on top, and
    // the star, which begins at y -19, hides their ends at -6.
    for (const double side : {-1.0, 1.0}) {  // the ribbon
        p.from(side * 22, -36).line(side * 7, -36).line(side * -9, -6).line(side * 6, -6).close();
        contour(p, side < 0 ? kLacquer : kLacquer.lighter(0.2));
    }
    p.star(0, 9, 28, 23, 14);
    contour(p, metal(-19, 37, kGold));
    p.circle(0, 9, 17);
    contour(p, kLacquerDark, 1.6);
    p.star(0, 9, 14, 6, 5).fill(Paint::down(-5, 23, Ink(0xFFF3A8), Ink(0xF0A02A)));
}
// The patch of radius 12 has the same centre as the pouch's golden ring and covers it, pen
// included.
void sack(Painter& p, Ink) {
    pouch(p, Ink(0xC79A5A));
    p.circle(0, 9, 12).fill(Ink(0xF5E6C4));
    p.write("粮", 0, 9, {16, Ink(0x6A4320), kInk, 0, true, 0});
}
void keyThing(Painter& p, Ink) {
    p.save();
    p.turn(40);
    // Shaft and teeth form one path, so the dark stroke runs around the whole and leaves no line
    // where they join.
    p.from(0, -4)
        .line(0, 34)
        .from(0, 32)
        .line(10, 32)
        .from(0, 22)
        .line(8, 22)
        .strokeKeep(kOutline, 9)
        .stroke(kGold, 5);
    p.ring(0, -18, 15, 7).fillKeep(metal(-33, -3, kGold)).stroke(kOutline, 2.4);
    p.restore();
}
// The front, its bands and the lock are shared by both states and come last, over the lower edge
// of the lid.
void chestThing(Painter& p, Ink ink, bool isOpen) {
    if (isOpen) {
        // The glow lies behind everything and fades to nothing at its rim, so it has no visible
        // edge.
        p.circle(0, -8, 40).fill(Paint::radial(0, -8, 40, {{0, Ink(0xFFF3B0, 0.95)}, {1, Ink(0xFFC94A, 0)}}));
        p.from(-27, -8).line(-24, -28).curve(-10, -36, 10, -36, 24, -28).line(27, -8).close();
        contour(p, Paint::down(-34, -8, ink.darker(0.35), ink.darker(0.6)));
        // The outer coins reach down to y -1 and the front begins at -4, so they seem to lie
        // inside.
        for (const auto& [x, y] : {std::pair{-12.0, -9.0}, {0.0, -13.0}, {12.0, -9.0}})
            roundCoin(p, x, y, 8, Ink(0xFFC93A), "");
    } else {
        p.from(-29, -4).curve(-30, -28, -18, -30, 0, -30).curve(18, -30, 30, -28, 29, -4).close();
        contour(p, Paint::down(-30, -4, ink.lighter(0.3), ink));
        p.from(-29, -6).line(29, -6).stroke(kGold, 4);
    }
    p.box(-29, -4, 58, 32, 4);
    contour(p, Paint::down(-4, 28, ink.lighter(0.1), ink.darker(0.35)));
    for (const double x : {-21.0, 21.0}) p.box(x - 3, -4, 6, 32).fillKeep(kGold).stroke(kOutline, 1.2);
    p.box(-7, -9, 14, 17, 3);
    contour(p, metal(-9, 8, kGold), 2);
    p.circle(0, 0, 2.4).fill(kOutline);
}
// Fixes the flag, as a Thing takes no third argument.
void closedChest(Painter& p, Ink ink) { chestThing(p, ink.mixed(Ink(0xA8542E), 0.6), false); }
void feather(Painter& p, Ink ink) {
    p.save();
    p.turn(35);
    // The vane covers most of this shaft and leaves the quill below y 20; the part on the vane is
    // drawn again afterwards.
    p.from(0, 34).line(0, -30).strokeKeep(kOutline, 4).stroke(kPaper, 2);
    p.from(0, -36).curve(20, -24, 18, 6, 2, 20).curve(-18, 8, -18, -22, 0, -36).close();
    contour(p, Paint::linear(-16, 0, 16, 0,
                             {{0, ink.lighter(0.5)}, {0.5, ink.lighter(0.2)}, {1, ink.darker(0.25)}}));
    p.from(0, 20).line(0, -30).stroke(kPaper, 2);
    p.restore();
}
void peach(Painter& p, Ink) {
    p.from(0, -20).curve(-38, -30, -36, 24, 0, 30).curve(36, 24, 38, -30, 0, -20).close();
    contour(p, Paint::radial(-10, -6, 40, {{0, Ink(0xFFE3D0)}, {0.5, Ink(0xFF9E8A)}, {1, Ink(0xD2475A)}}));
    p.from(0, -20).curve(4, -34, 24, -36, 30, -28).curve(20, -18, 8, -16, 0, -20).close();
    contour(p, Ink(0x6AB04A));
}

// The thing is called unchecked, so a null from thingNamed must be replaced before. The margin of
// 3 leaves room for half of the outer pen, 2.5. Dividing by 130 keeps the thing within the rim: in
// a picture of 80 by 80 its ground of 100 takes about 62, on a disc of radius 37.
void onDisc(Painter& p, Ink ground, Thing thing, Ink ink) {
    const double w = p.width(), h = p.height(), radius = std::min(w, h) / 2 - 3;
    p.circle(w / 2, h / 2, radius)
        .fillKeep(Paint::radial(w * 0.4, h * 0.32, radius * 1.5,
                                {{0, ground.lighter(0.3)}, {1, ground.darker(0.45)}}))
        .strokeKeep(kOutline, 5)
        .stroke(kGold, 2.6);
    p.save();
    p.move(w / 2, h / 2);
    p.scale(w / 130, h / 130);
    thing(p, ink);
    p.restore();
}

}  // namespace art
