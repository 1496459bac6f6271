/*
 * Draws one weapon per function around the origin, with no place or size of its own, so the caller
 * has to move and scale the painter first. Parts are painted from back to front, and a guard, band
 * or knob often covers the ends of what came before it. Paths are built on the painter and then
 * handed to contour with a paint. `ink` tints a different part from weapon to weapon, such as the
 * grip, the shaft or the plumes.
 */
#include "art/Things.h"

// Weapons, each with an outline of its own.
namespace art {

using namespace palette;

namespace {

constexpr Ink kSteel{0xD3DBE4};

// The shine runs from x -12 to 12 in the weapon's own coordinates, so it turns with the blade.
Paint steel() {
    return Paint::linear(-12, 0, 12, 0, {{0, Ink(0xFFFFFF)}, {0.5, kSteel}, {1, Ink(0x8794A4)}});
}

/// Tilted like most weapons in a rack.
void leaning(Painter& p, double degrees, const std::function<void()>& draw) {
    // `draw` runs before restore, so the tilt reaches all that it paints and nothing after it.
    p.save();
    p.turn(degrees);
    draw();
    p.restore();
}

// The wider stroke goes first and leaves 2 of outline on each side: 9 under the default width of
// 5.
void shaft(Painter& p, double top, double bottom, Ink ink, double width = 5) {
    p.from(0, top).line(0, bottom).strokeKeep(kOutline, width + 4).stroke(ink.mixed(kWood, 0.3), width);
}

void tassel(Painter& p, double y) {
    p.from(-3, y).line(-9, y + 13).line(0, y + 9).line(9, y + 13).line(3, y).close();
    contour(p, kLacquer.lighter(0.1), 1.8);
}

}  // namespace

void sabre(Painter& p, Ink ink) {
    leaning(p, 38, [&] {
        p.from(-5, 13).curve(-7, -10, -4, -28, -14, -42).curve(8, -38, 17, -14, 9, 13).close();
        contour(p, steel());
        p.from(5, 8).curve(9, -10, 5, -24, -2, -34).stroke(Ink(0xFFFFFF, 0.8), 2);
        p.ellipse(2, 15, 13, 4);
        contour(p, kGold);
        p.from(2, 18).curve(3, 26, 0, 32, -6, 38).strokeKeep(kOutline, 10).stroke(ink, 6);
        p.ring(-8, 40, 6, 3).fill(kGold);
    });
}

void twinBlades(Painter& p, Ink ink) {
    for (const double side : {-1.0, 1.0}) {
        p.save();
        // A side of -1 mirrors the blade. As the shift comes after the scaling, it is mirrored too
        // and moves the blades 4 * 0.86 = 3.44 from the middle in opposite directions.
        p.scale(side * 0.86, 0.86);
        p.move(4, 0);
        blade(p, ink);
        p.restore();
    }
}

void dagger(Painter& p, Ink ink) {
    leaning(p, 42, [&] {
        p.from(0, -34).curve(9, -20, 9, -6, 6, 6).line(-6, 6).curve(-9, -6, -9, -20, 0, -34).close();
        contour(p, steel());
        p.from(0, -26).line(0, 4).stroke(Ink(0x8794A4), 2);
        // The guard starts at 5 and so covers the root of the blade, which ends at 6.
        p.box(-12, 5, 24, 7, 3.5);
        contour(p, kGold);
        p.box(-5, 12, 10, 18, 4);
        contour(p, ink);
        p.circle(0, 33, 5);
        contour(p, kGold);
    });
}

void spear(Painter& p, Ink ink) {
    leaning(p, 40, [&] {
        shaft(p, -14, 44, ink);
        tassel(p, -15);
        // The head goes last, over the upper ends of the shaft and the tassel.
        p.from(0, -46).curve(8, -34, 9, -26, 4, -14).line(-4, -14).curve(-9, -26, -8, -34, 0, -46).close();
        contour(p, steel());
        p.from(0, -40).line(0, -16).stroke(Ink(0x8794A4), 1.8);
    });
}

void halberd(Painter& p, Ink ink) {
    leaning(p, 40, [&] {
        shaft(p, -12, 44, ink);
        p.from(0, -46).line(6, -32).line(4, -12).line(-4, -12).line(-6, -32).close();
        contour(p, steel());
        // One path over two statements: out along the broad curve, then back along the shallow
        // one, which leaves a crescent with an opening towards the shaft.
        p.from(5, -30).line(13, -30).curve(26, -40, 26, -4, 13, -12).line(5, -13);
        p.line(5, -17).curve(15, -16, 15, -26, 5, -26).close();
        contour(p, metal(-38, -6, kGold));
        tassel(p, -10);
    });
}

void axe(Painter& p, Ink ink) {
    leaning(p, 38, [&] {
        shaft(p, -34, 40, ink, 6);
        p.from(3, -30)
            .curve(14, -28, 22, -34, 26, -40)
            .curve(36, -22, 34, -6, 24, 4)
            .curve(20, -6, 12, -10, 3, -10)
            .close();
        contour(p, steel());
        p.from(27, -34).curve(33, -20, 31, -8, 24, 0).stroke(Ink(0xFFFFFF, 0.9), 2.4);
        p.polygon({{-3, -28}, {-17, -23}, {-17, -16}, {-3, -12}});
        contour(p, metal(-28, -12, kGold));
    });
}

void staff(Painter& p, Ink ink) {
    leaning(p, 38, [&] {
        // The shaft ends at -20, the lower edge of the ring's hole: centre -28, inner radius 8.
        // The gem is then set over the hole.
        shaft(p, -20, 42, ink, 6);
        p.ring(0, -28, 15, 8).fillKeep(metal(-43, -13, kGold)).stroke(kOutline, 2.4);
        gem(p, 0, -28, 9, ink.lighter(0.3));
        for (const double y : {0.0, 20.0}) p.from(-4, y).line(4, y).stroke(kGold, 4);
    });
}

void whip(Painter& p, Ink ink) {
    leaning(p, 40, [&] {
        for (int link = 0; link < 5; ++link) {
            // Links are 10 high and 11 apart, which leaves 1 between them. Each is 0.2 wider than
            // the one above, from 9 to 9.8, and the last ends at 14, just above the guard.
            p.box(-4.5 + link * 0.4, -40 + link * 11, 9 - link * 0.8 + link, 10, 2);
            contour(p, metal(-40, 10, link % 2 ? kBronze : kSilver), 2);
        }
        p.box(-12, 15, 24, 6, 3);
        contour(p, kGold);
        p.box(-4, 21, 8, 18, 3);
        contour(p, ink);
    });
}

void bow(Painter& p, Ink ink) {
    leaning(p, -45, [&] {
        // The string is drawn back to y 18 in the middle and painted first, so the arrow lies over
        // it.
        p.from(-38, 14).line(0, 18).line(38, 14).strokeKeep(kOutline, 3.4).stroke(kPaper, 1.6);
        p.from(-38, 14).curve(-30, -6, -16, -12, 0, -10).curve(16, -12, 30, -6, 38, 14);
        p.strokeKeep(kOutline, 11).stroke(ink.mixed(kBronze, 0.4), 6.5);
        p.box(-7, -16, 14, 11, 3);
        contour(p, kGold, 2);
        p.from(0, 30).line(0, -38).strokeKeep(kOutline, 5).stroke(kPaperDark, 2.4);
        p.polygon({{0, -46}, {7, -33}, {-7, -33}});
        contour(p, steel(), 2);
        p.polygon({{0, 24}, {7, 32}, {7, 40}, {0, 33}, {-7, 40}, {-7, 32}});
        contour(p, kLacquer, 1.8);
    });
}

void crossbow(Painter& p, Ink ink) {
    leaning(p, 40, [&] {
        p.from(-36, -8).line(0, 12).line(36, -8).strokeKeep(kOutline, 3.4).stroke(kPaper, 1.6);
        p.from(-36, -8).curve(-22, -24, 22, -24, 36, -8).strokeKeep(kOutline, 11).stroke(kBronze, 6.5);
        // The stock covers the middle of the string. The bolt painted over it ends at 12, the
        // point to which the string is drawn.
        p.box(-6, -26, 12, 66, 4);
        contour(p, Paint::linear(-6, 0, 6, 0, {{0, ink.lighter(0.25)}, {1, ink.darker(0.35)}}));
        p.polygon({{0, -46}, {6, -34}, {-6, -34}});
        contour(p, steel(), 2);
        p.from(0, -34).line(0, 12).stroke(kPaper, 2.4);
        p.from(4, 22).line(15, 27).strokeKeep(kOutline, 8).stroke(kGold, 4);
    });
}

void shield(Painter& p, Ink ink) {
    p.from(0, -36)
        .curve(12, -28, 24, -27, 31, -27)
        .curve(31, 8, 22, 26, 0, 38)
        .curve(-22, 26, -31, 8, -31, -27)
        .curve(-24, -27, -12, -28, 0, -36)
        .close();
    contour(p, Paint::linear(-28, -20, 28, 28, {{0, ink.lighter(0.45)}, {0.5, ink}, {1, ink.darker(0.45)}}),
            3);
    // The gold rim repeats the outline above at about three quarters of its size, so a new outline
    // needs a new rim.
    p.from(0, -27)
        .curve(9, -21, 17, -20, 23, -20)
        .curve(23, 5, 16, 19, 0, 29)
        .curve(-16, 19, -23, 5, -23, -20)
        .curve(-17, -20, -9, -21, 0, -27)
        .close()
        .stroke(kGold, 3);
    p.star(0, 0, 14, 6, 4);
    contour(p, metal(-14, 14, kGold), 1.8);
}

void claws(Painter& p, Ink ink) {
    leaning(p, 12, [&] {
        for (const double x : {-15.0, 0.0, 15.0}) {
            p.from(x - 5, 8)
                .curve(x - 8, -14, x, -30, x + 11, -38)
                .curve(x + 6, -22, x + 7, -6, x + 5, 8)
                .close();
            contour(p, steel());
        }
        p.box(-26, 7, 52, 18, 7);
        contour(p, metal(7, 25, ink));
        p.box(-18, 25, 36, 10, 4);
        contour(p, kTanned);
    });
}

void ringBlade(Painter& p, Ink ink) {
    p.star(0, 0, 37, 28, 12);
    contour(p, metal(-37, 37, kSilver));
    // The band's outer radius of 26 stays inside the star's notches at 28, so a little steel shows
    // all round. The studs at 20 sit on the band, between 15 and 26.
    p.ring(0, 0, 26, 15).fillKeep(metal(-26, 26, ink.mixed(kGold, 0.5))).stroke(kOutline, 2.4);
    for (const double side : {-1.0, 1.0}) p.circle(side * 20, 0, 3.4).fill(kLacquer);
}

void fan(Painter& p, Ink ink) {
    // Seven plumes turn from -57 to 57 degrees about (0, 20), each painted over the one before.
    // For odd negative numbers `plume % 2` is -1, which also counts as true, so the tints still
    // alternate.
    for (int plume = -3; plume <= 3; ++plume) {
        p.save();
        p.move(0, 20);
        p.turn(plume * 19);
        p.from(0, -2).curve(13, -18, 11, -42, 0, -54).curve(-11, -42, -13, -18, 0, -2).close();
        contour(p, Paint::down(-54, -2, ink.lighter(0.75), plume % 2 ? ink.lighter(0.35) : ink.lighter(0.5)),
                2);
        p.from(0, -6).line(0, -46).stroke(kOutline.faded(0.4), 1.4);
        p.restore();
    }
    // The knob covers the point where the plumes meet.
    p.circle(0, 18, 10);
    contour(p, metal(8, 28, kGold));
    p.from(0, 26).line(0, 42).strokeKeep(kOutline, 9).stroke(kLacquer, 5);
}

}  // namespace art
