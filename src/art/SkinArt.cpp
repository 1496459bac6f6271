/*
 * Draws the parts of the user interface as vector shapes. paintSkin looks up the skin's name in
 * kPainters and calls the function listed there, which measures everything from the painter's
 * width and height. Each function works from back to front: the ground with its shadow first, then
 * rims, lights and signs over it, so the order of the calls decides what stays visible. Rows,
 * buttons and knobs share helpers that turn the state into colours before drawing, while surfaces
 * and bars ignore the state. Nothing is remembered between calls.
 */
#include "art/SkinArt.h"

#include <algorithm>

#include "art/Palette.h"

namespace art {

namespace {

using namespace palette;

// A rectangle in the painter's units, with y growing downwards. The functions nest several of
// these to place rims inside each other.
struct Place {
    double x, y, width, height;
    // Each side moves inwards by the same amount, so width and height lose it twice: 120 by 120 at
    // the origin, shrunk by 6, starts at (6, 6) and measures 108 by 108. Nothing is clamped, so
    // the amount must stay below half the shorter side.
    Place shrunk(double by) const { return {x + by, y + by, width - 2 * by, height - 2 * by}; }
    double bottom() const { return y + height; }
    double middleX() const { return x + width / 2; }
    double middleY() const { return y + height / 2; }
};

Place whole(const Painter& p) { return {0, 0, p.width(), p.height()}; }

/// A box whose corners are cut inwards in a quarter circle, as on lacquered chests.
Painter& notchedBox(Painter& p, Place at, double notch) {
    // The outline runs clockwise from the right end of the upper left notch. Two notches must fit
    // along each side, or the straight pieces would run backwards.
    p.from(at.x + notch, at.y).line(at.x + at.width - notch, at.y);
    // The control points lie 0.6 of the notch along the tangents, close to the 0.55 that
    // approximates a quarter circle. The arc's centre is the corner itself, which makes the cut
    // hollow rather than rounded.
    p.curve(at.x + at.width - notch, at.y + notch * 0.6, at.x + at.width - notch * 0.6, at.y + notch,
            at.x + at.width, at.y + notch);
    p.line(at.x + at.width, at.bottom() - notch);
    p.curve(at.x + at.width - notch * 0.6, at.bottom() - notch, at.x + at.width - notch,
            at.bottom() - notch * 0.6, at.x + at.width - notch, at.bottom());
    p.line(at.x + notch, at.bottom());
    p.curve(at.x + notch, at.bottom() - notch * 0.6, at.x + notch * 0.6, at.bottom() - notch, at.x,
            at.bottom() - notch);
    p.line(at.x, at.y + notch);
    p.curve(at.x + notch * 0.6, at.y + notch, at.x + notch, at.y + notch * 0.6, at.x + notch, at.y);
    // Only the path is built here. The caller has to stroke or fill it before it starts another
    // shape.
    return p.close();
}

Painter& box(Painter& p, Place at, double radius) { return p.box(at.x, at.y, at.width, at.height, radius); }

// --- surfaces ---------------------------------------------------------------------------------------------

void panel(Painter& p, SkinState) {
    // The margin leaves room for the shadow, which would otherwise be cut off at the picture's
    // edge.
    const Place at = whole(p).shrunk(6);
    box(p, at, 8).shadow(0, 2, 5, kInk.faded(0.45)).fill(Paint::down(0, p.height(), kWood, kWoodDark));
    // A stroke lies half on either side of its path. Inset by 1 and 2 wide, the gold covers 0 to 2
    // from the box's edge, and the dark line inset by 3 covers 2 to 4, so the two meet without a
    // gap.
    box(p, at.shrunk(1), 7).stroke(Paint::down(0, p.height(), kGold, kBronzeDark), 2);
    box(p, at.shrunk(3), 5).stroke(kInk.faded(0.7), 2);
    notchedBox(p, at.shrunk(7), 9).stroke(kBronze.faded(0.75), 1.2);
    // The studs sit in the hollows of the notched frame. Its corner is 7 inside the box and its
    // notch reaches 9 from there; a stud lies 4 further in both ways, about 5.7 from that corner,
    // and with its radius of 2.2 stays clear of the line.
    for (const double x : {at.x + 11, at.x + at.width - 11})
        for (const double y : {at.y + 11, at.bottom() - 11}) p.circle(x, y, 2.2).fill(kGold);
}

void paper(Painter& p, SkinState) {
    const Place at = whole(p).shrunk(6);
    box(p, at, 5).shadow(0, 2, 5, kInk.faded(0.4)).fill(Paint::down(0, p.height(), kPaper, kPaperDark));
    box(p, at.shrunk(0.5), 5).stroke(kBronzeDark.faded(0.8), 1);
    notchedBox(p, at.shrunk(6), 8).stroke(kBronze.faded(0.6), 1.2);
}

void panelTitle(Painter& p, SkinState) {
    const Place at = whole(p).shrunk(4);
    // The length of the pointed ends. It stays the same for each inset, so the inner outlines keep
    // the shape of the outer one instead of getting blunter.
    const double tip = 22;
    // Builds the plate's outline, inset by the given amount, and leaves the painting to the
    // caller. At 160 by 64 without inset the upper edge runs from x 26 to 134, and the right point
    // lies at (156, 32).
    const auto plate = [&](double by) -> Painter& {
        const Place inner = at.shrunk(by);
        return p.from(inner.x + tip, inner.y)
            .line(inner.x + inner.width - tip, inner.y)
            .curve(inner.x + inner.width - tip * 0.4, inner.y + 4, inner.x + inner.width - tip * 0.5,
                   inner.middleY() - 6, inner.x + inner.width, inner.middleY())
            .curve(inner.x + inner.width - tip * 0.5, inner.middleY() + 6, inner.x + inner.width - tip * 0.4,
                   inner.bottom() - 4, inner.x + inner.width - tip, inner.bottom())
            .line(inner.x + tip, inner.bottom())
            .curve(inner.x + tip * 0.4, inner.bottom() - 4, inner.x + tip * 0.5, inner.middleY() + 6, inner.x,
                   inner.middleY())
            .curve(inner.x + tip * 0.5, inner.middleY() - 6, inner.x + tip * 0.4, inner.y + 4, inner.x + tip,
                   inner.y)
            .close();
    };
    plate(0).shadow(0, 2, 3, kInk.faded(0.5)).fill(Paint::down(at.y, at.bottom(), kLacquer, kLacquerDark));
    plate(1).stroke(Paint::down(at.y, at.bottom(), kGold, kBronze), 2);
    plate(5).stroke(kGold.faded(0.35), 1);
}

void panelInner(Painter& p, SkinState) {
    const Place at = whole(p).shrunk(1);
    box(p, at, 7).fill(kInk.faded(0.42));
    // Dark above and bronze below is the reverse of the raised panel's rim, which makes the field
    // look sunken.
    box(p, at.shrunk(0.75), 7).stroke(Paint::down(0, p.height(), kInk.faded(0.75), kBronze.faded(0.45)), 1.5);
}

void panelDark(Painter& p, SkinState) {
    const Place at = whole(p).shrunk(1);
    box(p, at, 9).fill(Paint::down(0, p.height(), Ink(0x44372F), Ink(0x382D26)));
    box(p, at.shrunk(1), 8).stroke(kBronze.faded(0.6), 1.2);
}

void tip(Painter& p, SkinState) {
    const Place at = whole(p).shrunk(4);
    box(p, at, 8)
        .shadow(0, 1, 3, kInk.faded(0.5))
        .fill(Paint::down(0, p.height(), kWoodDark.faded(0.97), kInk.faded(0.97)));
    box(p, at.shrunk(1), 7).stroke(Paint::down(0, p.height(), kGold, kBronzeDark), 1.6);
}

void bubble(Painter& p, SkinState) {
    // The lowest 16 units belong to the tail: at a height of 72 the body ends at 56 and the tail's
    // tip reaches 69.
    const double bottom = p.height() - 16;
    p.box(3, 3, p.width() - 6, bottom - 3, 12);
    // The tail starts 1 above the body's lower edge, so the two shapes overlap and no seam shows.
    // The casts are needed because braces don't allow narrowing a computed double to float.
    p.polygon({{16, static_cast<float>(bottom) - 1},
               {30, static_cast<float>(bottom) - 1},
               {12, static_cast<float>(p.height()) - 3}});
    // Body and tail are filled as one path, so they share one shadow and one gradient.
    p.shadow(0, 1, 2.5, kInk.faded(0.4)).fill(Paint::down(0, p.height(), kPaper, kPaperDark));
}

void toast(Painter& p, SkinState) {
    p.box(0, 0, p.width(), p.height());
    p.fill(Paint::linear(0, 0, p.width(), 0,
                         {{0, kInk.faded(0)}, {0.38, kInk}, {0.62, kInk}, {1, kInk.faded(0)}}));
    // Each line is 1.5 high, so the second starts that much above the lower edge and ends on it.
    // The list needs 0.0 rather than 0, since all its values must have one type.
    for (const double y : {0.0, p.height() - 1.5}) {
        p.box(0, y, p.width(), 1.5);
        p.fill(Paint::linear(
            0, 0, p.width(), 0,
            {{0, kGold.faded(0)}, {0.42, kGold.faded(0.8)}, {0.58, kGold.faded(0.8)}, {1, kGold.faded(0)}}));
    }
}

void edgeBar(Painter& p, bool atTop) {
    // The metal line lies 6 from the side that faces the screen's middle. The gradient's stops are
    // shares of the height, chosen to meet it at 72: 0.92 gives 66.2 against 66, and 0.08 gives
    // 5.8 against 6. At another height they drift away from the line.
    const double edge = atTop ? p.height() - 6 : 6;
    p.box(0, 0, p.width(), p.height());
    // Nothing shines through: at the top a moon or other faces would stand behind the title.
    p.fill(atTop ? Paint::linear(0, 0, 0, p.height(),
                                 {{0, kInk}, {0.85, kWoodDark}, {0.92, kInk.faded(0.5)}, {1, kInk.faded(0)}})
                 : Paint::linear(0, 0, 0, p.height(),
                                 {{0, kInk.faded(0)},
                                  {0.08, kInk.faded(0.5)},
                                  {0.15, kWoodDark.faded(0.86)},
                                  {1, kInk.faded(0.92)}}));
    p.box(0, edge - 1, p.width(), 2).fill(kBronze);
    // The thin gold covers the upper part of the bronze line, which then reads as a lit edge.
    p.box(0, edge - 1, p.width(), 0.8).fill(kGold);
}
void barTop(Painter& p, SkinState) { edgeBar(p, true); }
void barBottom(Painter& p, SkinState) { edgeBar(p, false); }

void money(Painter& p, SkinState) {
    const Place at = whole(p).shrunk(1);
    // At a height of 36 the box is 34 high, so a radius of 16 makes the ends almost half circles.
    box(p, at, 16).fill(Paint::down(0, p.height(), kInk.faded(0.85), kWoodDark.faded(0.85)));
    box(p, at.shrunk(0.75), 16).stroke(Paint::down(0, p.height(), kBronzeDark, kBronze), 1.5);
}

void caption(Painter& p, SkinState) {
    p.box(0, 2, p.width(), p.height() - 4);
    p.fill(Paint::linear(0, 0, p.width(), 0,
                         {{0, kLacquerDark.faded(0)},
                          {0.35, kLacquerDark.faded(0.9)},
                          {0.65, kLacquerDark.faded(0.9)},
                          {1, kLacquerDark.faded(0)}}));
    // Both lines lie just inside the band, which runs from 2 to 34 at a height of 36: they start
    // at 2 and 33 and are 1 high.
    for (const double y : {2.0, p.height() - 3}) {
        p.box(0, y, p.width(), 1);
        p.fill(Paint::linear(0, 0, p.width(), 0,
                             {{0, kGold.faded(0)}, {0.5, kGold.faded(0.9)}, {1, kGold.faded(0)}}));
    }
}

void line(Painter& p, SkinState) {
    p.box(0, 1, p.width(), 1.5);
    p.fill(Paint::linear(0, 0, p.width(), 0,
                         {{0, kBronze.faded(0)}, {0.45, kBronze}, {0.55, kBronze}, {1, kBronze.faded(0)}}));
}

void badge(Painter& p, SkinState) {
    const Place at = whole(p).shrunk(4);
    // A picture of 36 by 36 leaves a box of 28, and half of that is the radius, so the badge is a
    // circle. A wider one becomes a pill.
    box(p, at, 14)
        .shadow(0, 1, 2, kInk.faded(0.5))
        .fill(Paint::down(at.y, at.bottom(), Ink(0xFF6A55), Ink(0xC2190F)));
    box(p, at.shrunk(0.75), 14).stroke(Ink(0xFFE9D0), 1.5);
}

// --- rows, slots, fields ----------------------------------------------------------------------------------

void rowIn(Painter& p, SkinState state, Ink top, Ink bottom) {
    const Place at = whole(p).shrunk(2);
    // With the lighter colour below, the row looks pushed in. The colours are passed by value, so
    // changing them here doesn't touch the caller's.
    if (state == SkinState::Pressed) std::swap(top, bottom);
    // The comma keeps both assignments under the one condition; as two statements the second would
    // run in each state.
    if (state == SkinState::Selected)
        top = top.mixed(kLacquer, 0.45), bottom = bottom.mixed(kLacquerDark, 0.6);
    if (state == SkinState::Disabled) top = top.mixed(kStone, 0.35), bottom = bottom.mixed(kStone, 0.25);
    box(p, at, 7).shadow(0, 1, 2, kInk.faded(0.35)).fill(Paint::down(at.y, at.bottom(), top, bottom));
    const bool isSelected = state == SkinState::Selected;
    box(p, at.shrunk(isSelected ? 1 : 0.6), 6.5)
        .stroke(isSelected ? Paint::down(at.y, at.bottom(), kGold, kBronze) : Paint(kBronze.faded(0.55)),
                isSelected ? 2 : 1.2);
    // The light along the upper edge stops 8 short of either side, which keeps it off the rounded
    // corners of radius 7.
    p.box(at.x + 8, at.y + 2, at.width - 16, 1).fill(kPaper.faded(0.14));
}
void row(Painter& p, SkinState state) { rowIn(p, state, Ink(0x66503F), Ink(0x50402F)); }
void rowDark(Painter& p, SkinState state) { rowIn(p, state, Ink(0x3B2F28), Ink(0x2E2520)); }

void slot(Painter& p, SkinState state) {
    const Place at = whole(p).shrunk(3);
    box(p, at, 10).fill(Paint::down(at.y, at.bottom(), kInk, kWood));
    const bool isSelected = state == SkinState::Selected;
    box(p, at.shrunk(1.5), 9)
        .stroke(isSelected ? Paint(kGold) : Paint::down(at.y, at.bottom(), kBronzeDark, kBronze),
                isSelected ? 4 : 3);
    box(p, at.shrunk(4), 7).stroke(kInk.faded(0.7), 1.5);
}

void input(Painter& p, SkinState state) {
    const Place at = whole(p).shrunk(1);
    // A field has no state of its own for focus; Selected stands for it.
    const bool isFocused = state == SkinState::Selected;
    box(p, at, 7).fill(Paint::down(at.y, at.bottom(), Ink(0x17110F), Ink(0x2B211C)));
    box(p, at.shrunk(1), 6).stroke(isFocused ? kGold : kBronze.faded(0.8), isFocused ? 2.4 : 1.6);
}

void chosen(Painter& p, SkinState) {
    const Place at = whole(p).shrunk(4);
    box(p, at, 8).fill(kGold.faded(0.16));
    // The wide, faint stroke goes first and the narrow, bright one over it, which gives a glow.
    // The wide one reaches 3.5 beyond the box, so the margin of 4 only just holds it.
    box(p, at, 8).strokeKeep(Ink(0xFFC93A, 0.4), 7).stroke(Ink(0xFFF3B0), 3);
}

// --- buttons ----------------------------------------------------------------------------------------------

struct Lacquer {
    Ink light, deep, rim, edge;
};
constexpr Lacquer kYellowButton{0xF3C765, 0xC98A2B, 0xFFF0C0, 0x7A4A14};
constexpr Lacquer kBlueButton{0x5E8EC2, 0x2F5788, 0xC6E0F8, 0x182E4E};
constexpr Lacquer kRedButton{0xD95B46, 0x9A2820, 0xFFCDB0, 0x501210};
constexpr Lacquer kWoodButton{0x8A6A4C, 0x54392A, 0xE2BC82, 0x2C1A10};
constexpr Lacquer kStoneButton{0xA39C92, 0x736C63, 0xD8D2C8, 0x403B36};

// Derives the colours for a state. Disabled drops the button's own colour altogether, so all
// disabled buttons look alike. Pressed puts the deep colour on top and a mixture below, which
// turns the light around, and keeps the edge so that the outline doesn't change.
Lacquer lacquerOf(Lacquer lacquer, SkinState state) {
    if (state == SkinState::Disabled) return kStoneButton;
    if (state == SkinState::Pressed)
        return {lacquer.deep, lacquer.light.mixed(lacquer.deep, 0.6), lacquer.rim.mixed(lacquer.deep, 0.5),
                lacquer.edge};
    if (state == SkinState::Selected)
        return {lacquer.light.lighter(0.25), lacquer.deep.lighter(0.12), kPaper, lacquer.edge};
    return lacquer;
}

void button(Painter& p, SkinState state, const Lacquer& plain, double radius) {
    const Lacquer lacquer = lacquerOf(plain, state);
    // The margins are uneven, with 3 above and 6 below, because the shadow falls downwards. At 160
    // by 64 the button spans y 3 to 58.
    const Place at = {4, 3, p.width() - 8, p.height() - 9};
    // The whole box gets the edge colour first. The face, 2 smaller on each side, then leaves a
    // border of it showing.
    box(p, at, radius).shadow(0, 3, 2.5, kInk.faded(0.5)).fill(lacquer.edge);
    const Place face = at.shrunk(2);
    box(p, face, radius - 2)
        .fill(Paint::linear(
            0, face.y, 0, face.bottom(),
            {{0, lacquer.light}, {0.5, lacquer.light.mixed(lacquer.deep, 0.45)}, {1, lacquer.deep}}));
    // The light lies on the upper half.
    p.box(face.x + 3, face.y + 2, face.width - 6, face.height * 0.42, radius - 4)
        .fill(Paint::down(face.y, face.middleY(), Ink(1, 1, 1, 0.34), Ink(1, 1, 1, 0.05)));
    box(p, face.shrunk(0.7), radius - 2.5).stroke(lacquer.rim.faded(0.8), 1.4);
}
void yellow(Painter& p, SkinState state) { button(p, state, kYellowButton, 12); }
void blue(Painter& p, SkinState state) { button(p, state, kBlueButton, 12); }
void red(Painter& p, SkinState state) { button(p, state, kRedButton, 12); }
void plainButton(Painter& p, SkinState state) { button(p, state, kWoodButton, 12); }
void small(Painter& p, SkinState state) { button(p, state, kBlueButton, 9); }

void tabShape(Painter& p, const Place& at, SkinState state) {
    const bool isOn = state == SkinState::Selected;
    const Ink top = isOn ? Ink(0xD9553F) : Ink(0x5E4A3C), bottom = isOn ? kLacquerDark : kWoodDark;
    // Pressed only darkens the top colour; the other colours depend on Selected alone.
    box(p, at, 9)
        .shadow(0, 1, 2, kInk.faded(0.4))
        .fill(Paint::down(at.y, at.bottom(), state == SkinState::Pressed ? top.darker(0.2) : top, bottom));
    box(p, at.shrunk(1), 8)
        .stroke(isOn ? Paint::down(at.y, at.bottom(), kGold, kBronze) : Paint(kBronze.faded(0.6)),
                isOn ? 2 : 1.4);
}
void tab(Painter& p, SkinState state) { tabShape(p, whole(p).shrunk(3), state); }

/// A round knob that a sign goes on.
void knob(Painter& p, SkinState state, const Lacquer& plain) {
    const Lacquer lacquer = lacquerOf(plain, state);
    // The centre lies 1 above the middle to leave room for the shadow, and the signs use the same
    // centre. At 64 by 64 the radius is 28, so the knob spans y 3 to 59.
    const double x = p.width() / 2, y = p.height() / 2 - 1, radius = std::min(p.width(), p.height()) / 2 - 4;
    p.circle(x, y, radius)
        .shadow(0, 2, 2, kInk.faded(0.5))
        .fill(Paint::down(y - radius, y + radius, kGold, kBronzeDark));
    // The face is 2.5 smaller than the gold disc, which remains visible as a ring. The gradient's
    // centre is raised by 0.4 of the radius, so the light seems to come from above, and its reach
    // of 1.5 radii still covers the face's lowest point.
    p.circle(x, y, radius - 2.5)
        .fill(Paint::radial(x, y - radius * 0.4, radius * 1.5, {{0, lacquer.light}, {1, lacquer.deep}}));
    p.circle(x, y, radius - 2.5).stroke(lacquer.edge, 1.2);
}

// Strokes the path that the caller has just built. The dark stroke is 2.5 wider and goes first, so
// it shows as an outline of 1.25 on either side of the light one.
void sign(Painter& p, double width) {
    p.strokeKeep(kInk.faded(0.55), width + 2.5).stroke(Ink(0xFFF6E0), width);
}

void closeButton(Painter& p, SkinState state) {
    knob(p, state, kRedButton);
    const double x = p.width() / 2, y = p.height() / 2 - 1, arm = p.width() * 0.15;
    // Both strokes of the cross go into one path, so the outline of one can't cover the light part
    // of the other.
    p.from(x - arm, y - arm).line(x + arm, y + arm).from(x + arm, y - arm).line(x - arm, y + arm);
    sign(p, p.width() * 0.08);
}
void plus(Painter& p, SkinState state) {
    knob(p, state, {0x69B08F, 0x2C6B52, 0xD0F0E0, 0x173C2E});
    const double x = p.width() / 2, y = p.height() / 2 - 1, arm = p.width() * 0.2;
    p.from(x - arm, y).line(x + arm, y).from(x, y - arm).line(x, y + arm);
    sign(p, p.width() * 0.09);
}
void minus(Painter& p, SkinState state) {
    knob(p, state, kBlueButton);
    const double x = p.width() / 2, y = p.height() / 2 - 1, arm = p.width() * 0.2;
    p.from(x - arm, y).line(x + arm, y);
    sign(p, p.width() * 0.09);
}
void help(Painter& p, SkinState state) {
    knob(p, state, kYellowButton);
    p.write("?", p.width() / 2, p.height() / 2 - 1,
            {p.width() * 0.56, Ink(0xFFF6E0), kInk.faded(0.55), 1.2, false});
}
void back(Painter& p, SkinState state) {
    button(p, state, kRedButton, 14);
    // The button's face lies higher than the picture's middle: at a height of 64 its middle is
    // 30.5, and the arrow is centred at 30. The arrow's own measures are fixed and don't grow with
    // the picture.
    const double x = p.width() / 2, y = p.height() / 2 - 2;
    p.from(x - 2, y - 12).line(x - 16, y).line(x - 2, y + 12).from(x - 15, y).line(x + 17, y);
    sign(p, 5);
}
void arrow(Painter& p, SkinState state, double direction) {
    const Lacquer lacquer = lacquerOf(kYellowButton, state);
    const double x = p.width() / 2, y = p.height() / 2;
    // The direction, 1 or -1, mirrors the shape about the middle. At a width of 48 the right arrow
    // has its tip at x 37, its back corners at 16 and the dent between them at 23; the left one
    // has them at 11, 32 and 25.
    p.from(x + 13 * direction, y)
        .line(x - 8 * direction, y - 21)
        .line(x - 1 * direction, y)
        .line(x - 8 * direction, y + 21)
        .close();
    p.shadow(0, 2, 2.5, kInk.faded(0.6))
        .fillKeep(Paint::down(y - 20, y + 20, lacquer.light, lacquer.deep))
        .stroke(lacquer.rim, 1.4);
}
void arrowLeft(Painter& p, SkinState state) { arrow(p, state, -1); }
void arrowRight(Painter& p, SkinState state) { arrow(p, state, 1); }

void checkbox(Painter& p, SkinState state) {
    const Place at = whole(p).shrunk(4);
    box(p, at, 6).fill(Paint::down(at.y, at.bottom(), kPaperDark, kPaper));
    box(p, at.shrunk(1), 5).stroke(kBronzeDark, 2);
    // Only Selected gets the tick. Pressed and Disabled look the same as Normal.
    if (state != SkinState::Selected) return;
    // At 40 by 40 the tick goes from (10, 20) down to (18, 28) and up to (34, 7), across the box's
    // rim on purpose of the shape's size.
    p.from(at.x + 6, at.middleY())
        .line(at.middleX() - 2, at.bottom() - 8)
        .line(at.x + at.width - 2, at.y + 3);
    p.strokeKeep(Ink(0xFFFFFF, 0.8), 8).stroke(kLacquer, 5);
}

// --- bars -------------------------------------------------------------------------------------------------

void bar(Painter& p, SkinState) {
    const Place at = whole(p).shrunk(1);
    box(p, at, 10).fill(Paint::down(at.y, at.bottom(), kInk, kWood));
    box(p, at.shrunk(0.75), 10).stroke(Paint::down(at.y, at.bottom(), kBronzeDark, kBronze), 1.5);
}
void barFill(Painter& p, Ink light, Ink deep) {
    // The trough's rim reaches 2.5 into the picture, so at the same size an inset of 3.5 leaves a
    // gap of 1 between rim and filling.
    const Place at = whole(p).shrunk(3.5);
    box(p, at, 8).fill(
        Paint::linear(0, at.y, 0, at.bottom(), {{0, light}, {0.45, light.mixed(deep, 0.35)}, {1, deep}}));
    p.box(at.x + 3, at.y + 2, at.width - 6, at.height * 0.3, 3).fill(Ink(1, 1, 1, 0.35));
}
void barGreen(Painter& p, SkinState) { barFill(p, Ink(0x9BDD7C), Ink(0x3C8A3F)); }
void barRed(Painter& p, SkinState) { barFill(p, Ink(0xF2826A), Ink(0xA62A22)); }
void barBlue(Painter& p, SkinState) { barFill(p, Ink(0x84BFEE), Ink(0x2F62A0)); }
void barYellow(Painter& p, SkinState) { barFill(p, Ink(0xFBDF86), Ink(0xC8862A)); }
void scrollbar(Painter& p, SkinState) {
    // At a width of 14 the handle covers x 4 to 11 and the track 5 to 10, so both are centred on
    // 7.5. Each radius is half the width, which rounds the ends fully.
    p.box(4, 1, p.width() - 7, p.height() - 2, 3.5).fill(Paint::down(0, p.height(), kGold, kBronze));
}
void scrollbarTrack(Painter& p, SkinState) {
    p.box(5, 0, p.width() - 9, p.height(), 2.5).fill(kInk.faded(0.55));
}

struct SkinPainter {
    std::string_view name;
    void (*paint)(Painter&, SkinState);
};
// The names have to match those of the skin table letter for letter. Some looks serve two names:
// popup is drawn as a panel, and tab_side as a tab, since tabShape adapts to a tall picture.
constexpr SkinPainter kPainters[] = {
    {"panel", panel},
    {"popup", panel},
    {"paper", paper},
    {"panel_title", panelTitle},
    {"panel_inner", panelInner},
    {"panel_dark", panelDark},
    {"tip", tip},
    {"bubble", bubble},
    {"toast", toast},
    {"bar_top", barTop},
    {"bar_bottom", barBottom},
    {"money", money},
    {"caption", caption},
    {"line", line},
    {"badge", badge},
    {"row", row},
    {"row_dark", rowDark},
    {"slot", slot},
    {"input", input},
    {"chosen", chosen},
    {"yellow", yellow},
    {"blue", blue},
    {"red", red},
    {"plain", plainButton},
    {"small", small},
    {"tab", tab},
    {"tab_side", tab},
    {"close", closeButton},
    {"back", back},
    {"plus", plus},
    {"minus", minus},
    {"help", help},
    {"arrow_left", arrowLeft},
    {"arrow_right", arrowRight},
    {"checkbox", checkbox},
    {"bar", bar},
    {"bar_green", barGreen},
    {"bar_red", barRed},
    {"bar_blue", barBlue},
    {"bar_yellow", barYellow},
    {"scrollbar", scrollbar},
    {"scrollbar_track", scrollbarTrack},
};

}  // namespace

// A name without a row draws nothing and reports nothing, so a new skin needs its row in kPainters
// as well.
void paintSkin(Painter& painter, const Skin& skin, SkinState state) {
    const auto* found = std::ranges::find(kPainters, skin.name, &SkinPainter::name);
    if (found != std::end(kPainters)) found->paint(painter, state);
}

}  // namespace art
