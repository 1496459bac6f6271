/*
 * Draws single objects, one function each, around the origin in a space of roughly 40 units to
 * either side, with y growing downwards. The caller has to place and scale the painter beforehand.
 * A function lays a path and finishes it with contour, fill or stroke; later shapes cover earlier
 * ones, so the order of statements runs from back to front. Turns made inside are undone by save
 * and restore. The ink usually tints the main body, often mixed with wood, bronze or gold, and lit
 * supplies the shared light from the upper left.
 */
#include "art/Things.h"

// Instruments, vehicles, vessels and other things that treasures and materials show.
namespace art {

using namespace palette;

namespace {

constexpr Ink kTimber{0xA8703E};

// The reach is half the size of the shape to be lit: the gradient runs from (-reach, -reach) to
// (reach, reach), light to dark, with the plain ink at the origin. A shape larger than the reach
// shows flat colour beyond both ends.
Paint lit(double reach, Ink ink) {
    return Paint::linear(-reach, -reach, reach, reach,
                         {{0, ink.lighter(0.45)}, {0.5, ink}, {1, ink.darker(0.4)}});
}

void wheel(Painter& p, double x, double y, double radius) {
    p.circle(x, y, radius);
    contour(p, kTimber.darker(0.35));
    // Each line crosses the whole wheel, so three of them, turned by 0, 60 and 120 degrees, make
    // six spokes. They stop 2 short of the rim: at radius 15 they run from -13 to 13.
    for (int spoke = 0; spoke < 3; ++spoke) {
        p.save();
        p.move(x, y);
        p.turn(60 * spoke);
        p.from(0, 2 - radius).line(0, radius - 2).stroke(kPaperDark, 2);
        p.restore();
    }
    p.circle(x, y, radius * 0.28).fill(kGold);
}

}  // namespace

void bell(Painter& p, Ink ink) {
    p.ring(0, -32, 8, 4).fillKeep(kGold).stroke(kOutline, 2);
    p.from(0, -27).curve(26, -26, 18, 8, 30, 22).line(-30, 22).curve(-18, 8, -26, -26, 0, -27).close();
    contour(p, lit(28, ink.mixed(kGold, 0.6)));
    for (const double y : {-4.0, 12.0})
        p.from(-20, y).curve(-8, y + 4, 8, y + 4, 20, y).stroke(kOutline.faded(0.5), 2);
    // The clapper spans y from 20 to 34 while the body ends at 22, so it overlaps the rim and has
    // to come after it.
    p.circle(0, 27, 7);
    contour(p, kLacquer);
}

void zither(Painter& p, Ink ink) {
    p.save();
    p.turn(-28);
    p.from(-42, -10).curve(-20, -15, 20, -13, 42, -9).line(42, 11).curve(20, 14, -20, 14, -42, 12).close();
    contour(p,
            Paint::down(-14, 14, ink.mixed(kTimber, 0.5).lighter(0.3), ink.mixed(kTimber, 0.5).darker(0.45)),
            2.8);
    for (int string = 0; string < 5; ++string) {
        // The strings lie at -7, -3.4, 0.2, 3.8 and 7.4, which keeps them between the upper and
        // lower edges of the body.
        const double y = -7 + string * 3.6;
        p.from(-38, y).line(38, y).stroke(kPaper.faded(0.95), 1.2);
        // Each bridge sits 8 further right than the last and on its own string, from 2 above to 3
        // below, so the five step down in a slant.
        p.from(-20 + string * 8, y - 2).line(-20 + string * 8, y + 3).stroke(kGold, 3);
    }
    for (const double x : {-37.0, 36.0}) p.from(x, -10).line(x, 11).stroke(kGold, 3.4);
    p.restore();
}

void flute(Painter& p, Ink ink) {
    p.save();
    // The tube is drawn lying flat and tilted as a whole; holes, bands and tassel come before
    // restore so that they keep their places on it.
    p.turn(-38);
    p.box(-42, -6, 84, 12, 6);
    contour(p, Paint::down(-6, 6, ink.lighter(0.5), ink.darker(0.2)), 2.8);
    for (int hole = 0; hole < 6; ++hole) p.circle(-18 + hole * 9, 0, 2.6).fill(kOutline);
    for (const double x : {-32.0, 36.0}) p.from(x, -5).line(x, 5).stroke(kGold, 4);
    p.from(36, 6).curve(40, 18, 32, 24, 36, 36).stroke(kLacquer.lighter(0.15), 4);
    p.restore();
}

void drum(Painter& p, Ink ink) {
    // The legs begin at y 16, inside the body that is drawn next and ends at 22, so their upper
    // ends are hidden. The wide dark stroke keeps the path for the narrower one: 9 under 5 leaves
    // an edge of 2 on both sides.
    for (const double side : {-1.0, 1.0})
        p.from(side * 10, 16).line(side * 25, 38).strokeKeep(kOutline, 9).stroke(kTimber, 5);
    p.from(-31, -16).curve(-36, 6, -34, 16, -28, 22).line(28, 22).curve(34, 16, 36, 6, 31, -16).close();
    contour(p, Paint::linear(-34, 0, 34, 0, {{0, ink.lighter(0.2)}, {0.5, kLacquer}, {1, ink.darker(0.4)}}),
            2.8);
    p.ellipse(0, -16, 31, 13);
    contour(p, Paint::down(-29, -3, kPaper, kPaperDark), 2.8);
    // The studs stand at x -26 to 26 and sink towards the middle, y 14, 15.5, 17, 15.5, 14, to
    // follow the bulge of the drum.
    for (int stud = -2; stud <= 2; ++stud) p.circle(stud * 13, 17 - std::abs(stud) * 1.5, 3).fill(kGold);
    p.ellipse(0, -16, 10, 4).stroke(kLacquer, 2);
}

void cart(Painter& p, Ink ink) {
    p.from(-34, -18).line(34, -18).line(28, 10).line(-28, 10).close();
    contour(p, lit(34, ink.mixed(kTimber, 0.55)), 2.8);
    // The foot of a plank line is drawn in by 0.86, 14 becoming 12.04, because the cart narrows
    // from 34 at the top to 28 at the bottom.
    for (const double x : {-14.0, 0.0, 14.0}) p.from(x, -16).line(x * 0.86, 8).stroke(kOutline.faded(0.5), 2);
    p.from(-36, -18).line(36, -18).strokeKeep(kOutline, 8).stroke(kGold, 4);
    wheel(p, -18, 20, 15);
    wheel(p, 18, 20, 15);
}

void ship(Painter& p, Ink ink) {
    p.from(-2, 8).line(-2, -40).strokeKeep(kOutline, 7).stroke(kTimber, 3.4);
    p.from(2, -36).curve(26, -30, 30, -8, 24, 4).line(2, 4).close();
    contour(p, lit(30, ink.lighter(0.3)), 2.6);
    for (const double y : {-22.0, -9.0}) p.from(3, y).line(27, y + 2).stroke(kOutline.faded(0.45), 2);
    p.from(-40, 4)
        .line(-24, 10)
        .line(26, 10)
        .line(40, 0)
        .curve(36, 24, 26, 30, 18, 30)
        .line(-20, 30)
        .curve(-30, 28, -38, 18, -40, 4)
        .close();
    contour(p, Paint::down(2, 30, kTimber.lighter(0.25), kTimber.darker(0.45)), 2.8);
    p.from(-40, 36).curve(-26, 28, -14, 42, 0, 35).curve(14, 28, 26, 42, 40, 35).stroke(Ink(0x9CD8F0), 4);
}

void siegeTower(Painter& p, Ink ink) {
    p.from(-20, -18).line(20, -18).line(26, 26).line(-26, 26).close();
    contour(p, lit(30, kTimber), 2.8);
    p.from(-22, 24).line(20, -14).stroke(kOutline.faded(0.55), 3);
    p.from(22, 24).line(-20, -14).stroke(kOutline.faded(0.55), 3);
    p.box(-25, -28, 50, 12, 2);
    contour(p, metal(-28, -16, ink.mixed(kTimber, 0.4)));
    // The battlements reach down to -27 and the platform starts at -28, so the two overlap by one
    // unit and no gap shows.
    for (const double x : {-20.0, -4.0, 12.0}) {
        p.box(x, -38, 9, 11, 1);
        contour(p, kTimber.lighter(0.15), 2);
    }
    wheel(p, -17, 30, 9);
    wheel(p, 17, 30, 9);
}

void hurler(Painter& p, Ink ink) {
    p.from(-30, 30).line(0, -6).line(30, 30).strokeKeep(kOutline, 11).stroke(kTimber, 6.5);
    p.from(-32, 30).line(32, 30).strokeKeep(kOutline, 11).stroke(kTimber.darker(0.2), 6.5);
    // The arm's ends at (34, 8) and (-28, -26) fix where the weight and the stone go; move them
    // together.
    p.from(34, 8).line(-28, -26).strokeKeep(kOutline, 9).stroke(kTimber.lighter(0.25), 5);
    p.circle(-30, -28, 10);
    contour(p, lit(10, kStone));
    p.box(24, 2, 16, 16, 3);
    contour(p, ink);
    p.circle(0, -8, 5).fill(kGold);
}

void cauldron(Painter& p, Ink ink) {
    const Ink bronze = ink.mixed(Ink(0x3E9A84), 0.5);
    // The middle leg comes last and is 4 longer than the others, which makes it stand nearest. The
    // bowl drawn later hides the tops of the three.
    for (const double x : {-20.0, 20.0, 0.0}) {
        p.box(x - 5, 10, 10, x == 0 ? 28 : 24, 3);
        contour(p, bronze.darker(0.35));
    }
    for (const double side : {-1.0, 1.0})
        p.from(side * 24, -16)
            .line(side * 24, -34)
            .line(side * 12, -34)
            .line(side * 12, -16)
            .strokeKeep(kOutline, 8)
            .stroke(bronze, 4);
    p.from(-34, -16).line(34, -16).curve(36, 12, 22, 22, 0, 22).curve(-22, 22, -36, 12, -34, -16).close();
    contour(p, lit(34, bronze), 2.8);
    p.box(-38, -21, 76, 9, 4);
    contour(p, metal(-21, -12, kGold), 2.4);
}

void compass(Painter& p, Ink ink) {
    p.star(0, 0, 37, 34, 8);
    contour(p, metal(-37, 37, ink.mixed(kGold, 0.5)), 2.8);
    p.circle(0, 0, 24).fillKeep(kPaper).stroke(kOutline, 2.2);
    // Eight marks at steps of 45 degrees; the even ones, a quarter turn apart, are thicker. At 29
    // from the centre they lie between the paper disc of 24 and the star's inner radius of 34.
    for (int sign = 0; sign < 8; ++sign) {
        p.save();
        p.turn(45 * sign);
        p.from(-6, -29).line(6, -29).stroke(kOutline, sign % 2 ? 2.4 : 3.6);
        p.restore();
    }
    // Just the dark half is drawn, since the paper disc beneath already serves as the light one.
    // The dots sit at 9.5, half of the 19 that the figure reaches up and down.
    p.from(0, -19)
        .curve(22, -17, 20, 2, 0, 0)
        .curve(-20, -2, -22, 17, 0, 19)
        .curve(-27, 16, -27, -16, 0, -19)
        .close()
        .fill(kInk);
    p.circle(0, -9.5, 3).fill(kPaper);
    p.circle(0, 9.5, 3).fill(kInk);
}

void lantern(Painter& p, Ink) {
    p.from(0, -42).line(0, -30).stroke(kGold, 3);
    p.ellipse(0, -2, 30, 25);
    contour(p, Paint::radial(0, 0, 32, {{0, Ink(0xFFE08A)}, {0.45, Ink(0xF0503A)}, {1, Ink(0xA31A1A)}}), 2.8);
    // The ribs share the body's height of 25 and differ in breadth, so they meet at top and bottom
    // like lines on a ball. The caps that follow cover those meeting points.
    for (const double reach : {11.0, 21.0}) p.ellipse(0, -2, reach, 25).stroke(Ink(0xFFD27A, 0.7), 1.8);
    for (const double y : {-31.0, 19.0}) {
        p.box(-14, y, 28, 8, 3);
        contour(p, metal(y, y + 8, kGold), 2.2);
    }
    for (const double x : {-6.0, 0.0, 6.0}) p.from(x * 0.5, 27).line(x, 42).stroke(kGold, 2.6);
}

/// The boat-shaped money of the time.
void ingot(Painter& p, Ink ink) {
    // The mound spans y from -23 to 5; the hull drawn over it hides the lower part.
    p.ellipse(0, -9, 17, 14);
    contour(p, Paint::radial(-5, -15, 22, {{0, ink.lighter(0.8)}, {1, ink}}), 2.6);
    p.from(-40, -16)
        .curve(-26, -2, 26, -2, 40, -16)
        .curve(38, 12, 28, 26, 16, 27)
        .line(-16, 27)
        .curve(-28, 26, -38, 12, -40, -16)
        .close();
    contour(p, metal(-14, 28, ink), 2.8);
    p.from(-29, 1).curve(-14, 7, 14, 7, 29, 1).stroke(Ink(1, 1, 1, 0.7), 2.4);
}

/// A lump with the metal or stone showing.
void ore(Painter& p, Ink ink) {
    p.polygon({{-32, 12}, {-24, -14}, {-4, -28}, {20, -22}, {34, 2}, {28, 24}, {-6, 30}, {-26, 26}});
    contour(p, lit(34, ink.mixed(kStone, 0.45)), 2.8);
    // The three facets reuse corners of the outline and share (-12, -8) and (8, -4) among
    // themselves. Whoever moves a corner above must move it here as well, or the faces come apart.
    p.polygon({{-4, -28}, {20, -22}, {8, -4}, {-12, -8}}).fill(ink.lighter(0.55).faded(0.85));
    p.polygon({{-24, -14}, {-4, -28}, {-12, -8}, {-20, 8}}).fill(ink.lighter(0.3).faded(0.8));
    p.polygon({{8, -4}, {34, 2}, {28, 24}, {4, 16}}).fill(ink.darker(0.35).faded(0.7));
    p.star(-4, 8, 8, 2, 4).fill(Ink(1, 1, 1, 0.9));
}

void drilledStone(Painter& p, Ink ink) {
    // The plain lump comes first; the hole and its gold rim are laid on top.
    ore(p, ink);
    p.circle(4, 4, 12).fillKeep(kInk).stroke(kGold, 4);
}

void starStone(Painter& p, Ink ink) {
    ore(p, ink);
    p.star(2, 2, 19, 8, 5);
    contour(p, kGold);
}

void crystals(Painter& p, Ink ink) {
    // The values are foot, top, half width and lean. The tall upright crystal is last so that it
    // stands before the two leaning ones.
    for (const auto& [x, top, width, lean] :
         {std::tuple{-15.0, -16.0, 9.0, -14.0}, {15.0, -20.0, 9.0, 12.0}, {0.0, -38.0, 12.0, 0.0}}) {
        p.save();
        // The origin goes to the crystal's foot before the turn, so it leans from the ground and
        // not about its middle. The tip lies 22 above top: for the middle one 60 over the foot.
        p.move(x, 26);
        p.turn(lean);
        p.from(-width, 0).line(-width, top - 4).line(0, top - 22).line(width, top - 4).line(width, 0).close();
        contour(p, Paint::linear(-width, 0, width, 0,
                                 {{0, ink.lighter(0.7)}, {0.45, ink.lighter(0.2)}, {1, ink.darker(0.3)}}));
        p.from(-width * 0.2, -2).line(-width * 0.2, top - 6).stroke(Ink(1, 1, 1, 0.7), 2);
        p.restore();
    }
}

void hide(Painter& p, Ink ink) {
    p.from(-10, -34)
        .line(10, -34)
        .curve(14, -20, 26, -26, 34, -20)
        .line(28, -6)
        .curve(20, 0, 22, 12, 34, 20)
        .line(22, 30)
        .curve(12, 22, 6, 28, 0, 38)
        .curve(-6, 28, -12, 22, -22, 30)
        .line(-34, 20)
        .curve(-22, 12, -20, 0, -28, -6)
        .line(-34, -20)
        .curve(-26, -26, -14, -20, -10, -34)
        .close();
    contour(p, lit(34, ink.mixed(kTanned, 0.6)), 2.8);
    p.from(0, -24).line(0, 24).stroke(kOutline.faded(0.35), 3);
}

/// An ox or a horse of wood.
void beast(Painter& p, Ink ink) {
    const Ink wood = ink.mixed(kTimber, 0.65);
    for (const double x : {-20.0, 12.0}) {
        p.box(x, 8, 9, 26, 2);
        contour(p, wood.darker(0.3));
    }
    p.box(-27, -12, 44, 24, 7);
    contour(p, lit(30, wood), 2.8);
    p.from(12, -10).line(20, -32).line(36, -28).line(40, -14).line(26, -8).line(18, 6).close();
    contour(p, lit(30, wood.lighter(0.15)), 2.8);
    p.from(20, -32).curve(18, -42, 28, -44, 30, -38).strokeKeep(kOutline, 6).stroke(kPaper, 3);
    p.circle(30, -22, 2.6).fill(kOutline);
    p.circle(-6, 0, 7).fillKeep(kGold).stroke(kOutline, 2);
}

void bird(Painter& p, Ink ink) {
    p.from(-42, -14)
        .curve(-24, -30, -10, -14, 0, -4)
        .curve(10, -22, 24, -34, 42, -24)
        .curve(32, -8, 20, 6, 8, 10);
    // Goes on with the path begun above: without a new from, the tail and the left wing belong to
    // one outline, closed at (-42, -14).
    p.line(16, 34).line(2, 24).line(-10, 34).line(-6, 10).curve(-20, 8, -34, 0, -42, -14).close();
    contour(p, lit(38, ink.lighter(0.35)), 2.8);
    p.from(-32, -13).curve(-20, -16, -10, -6, -3, 3).stroke(kOutline.faded(0.45), 2);
    p.from(32, -22).curve(22, -18, 12, -8, 4, 3).stroke(kOutline.faded(0.45), 2);
    p.circle(0, 5, 4).fill(kGold);
}

void brush(Painter& p, Ink ink) {
    p.save();
    p.turn(38);
    p.box(-4.5, -40, 9, 52, 4);
    contour(p, Paint::linear(-4, 0, 4, 0, {{0, ink.lighter(0.4)}, {1, ink.darker(0.3)}}));
    p.box(-6.5, 10, 13, 7, 2);
    contour(p, kGold, 2);
    p.from(-6, 17).curve(-9, 28, -2, 34, 0, 42).curve(2, 34, 9, 28, 6, 17).close();
    // The gradient over the tip's length, 17 to 42, lets the hair pass from paper to ink, as if
    // dipped.
    contour(p, Paint::down(17, 42, kPaper, kInk), 2);
    p.restore();
}

void ribbon(Painter& p, Ink ink) {
    // The same band is drawn twice: first 12 lower and darkened by 0.25, then in place undarkened,
    // so the first shows as a fold behind.
    for (const auto& [dy, shade] : {std::pair{12.0, 0.25}, {0.0, -0.0}})
        p.from(-38, -16 + dy)
            .curve(-14, -46 + dy, -4, 22 + dy, 14, -4 + dy)
            .curve(24, -20 + dy, 32, -12 + dy, 38, 4 + dy)
            .strokeKeep(kOutline, 15)
            .stroke(ink.lighter(0.35).darker(shade), 10);
    p.circle(-37, -15, 6);
    contour(p, kGold, 2);
}

void pearl(Painter& p, Ink ink) {
    p.from(-26, 20).curve(-20, 36, 20, 36, 26, 20).line(16, 14).line(-16, 14).close();
    contour(p, metal(14, 34, kGold), 2.6);
    p.circle(0, -6, 26);
    contour(
        p,
        Paint::radial(-9, -16, 38, {{0, ink.lighter(0.9)}, {0.45, ink.lighter(0.2)}, {1, ink.darker(0.45)}}),
        2.8);
    p.ellipse(-10, -17, 8, 5).fill(Ink(1, 1, 1, 0.85));
}

void needle(Painter& p, Ink ink) {
    // The needles turn about the origin, where their shafts cross, 22 degrees apart. Each head
    // covers the broad end of its own shaft.
    for (const double lean : {20.0, 42.0, 64.0}) {
        p.save();
        p.turn(lean);
        p.from(-2.4, -24).line(0, 40).line(2.4, -24).close();
        contour(p, Ink(0xDDE4EC), 2);
        p.circle(0, -29, 7);
        contour(p, metal(-36, -22, ink.mixed(kGold, 0.4)), 2);
        p.restore();
    }
}

void stirrup(Painter& p, Ink ink) {
    p.box(-5, -42, 10, 18, 2);
    contour(p, kTanned);
    p.from(0, -26).curve(34, -24, 30, 14, 27, 22).line(-27, 22).curve(-30, 14, -34, -24, 0, -26).close();
    // The loop is stroked and not filled, so the picture behind shows through. 12 under 7 leaves
    // an edge of 2.5 on either side.
    p.strokeKeep(kOutline, 12).stroke(metal(-26, 24, ink.mixed(kSilver, 0.35)), 7);
    p.box(-32, 18, 64, 11, 4);
    contour(p, metal(18, 29, ink.mixed(kSilver, 0.35)), 2.6);
}

void food(Painter& p, Ink ink) {
    for (const double x : {-12.0, 2.0, 16.0})
        p.from(x, -18).curve(x - 6, -26, x + 6, -30, x, -40).stroke(Ink(1, 1, 1, 0.55), 3);
    // The heap spans y from -17 to 9. The bowl begins at 0 and is drawn later, so the lower part
    // seems to lie inside it.
    p.ellipse(0, -4, 27, 13);
    contour(p, lit(24, ink.mixed(Ink(0xD98A4A), 0.55)), 2.4);
    for (const auto& [x, y] : {std::pair{-12.0, -6.0}, {2.0, -10.0}, {13.0, -3.0}})
        p.circle(x, y, 4.4).fill(Ink(0xFFE2A8, 0.85));
    p.from(-34, 0).line(34, 0).curve(32, 22, 18, 30, 0, 30).curve(-18, 30, -32, 22, -34, 0).close();
    contour(p, Paint::down(0, 30, Ink(0xF4F7FA), Ink(0x9FB4CC)), 2.8);
    p.from(-28, 9).curve(-14, 14, 14, 14, 28, 9).stroke(kIndigo, 3.4);
    p.box(-12, 29, 24, 7, 2);
    contour(p, Ink(0xC7D3E0), 2);
}

}  // namespace art
