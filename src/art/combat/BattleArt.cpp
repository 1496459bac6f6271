/*
 * Paints the bars, plates, portrait shapes, treasures and result pictures of a battle. The table
 * at the end ties patterns of picture names to a size and a painter, and where one painter serves
 * several pictures it picks the variant from the subject's name or number. Sizes are mostly taken
 * as fractions of the canvas, so a picture can change its size without new coordinates. The
 * treasures instead draw around the origin, which treasure first moves to the centre. Transforms
 * add up, each working inside the one before, so painters that turn or mirror a part either
 * restore the state or complete a full circle.
 */
#include "art/combat/BattleArt.h"

#include "art/Figure.h"
#include "art/IconArt.h"
#include "art/Pictures.h"
#include "art/Things.h"

namespace art {

using namespace palette;

void hudTrough(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h, h / 2).fill(kInk);
    // The radius shrinks by the same 1.4 as the inset, which keeps the rim equally thick round the
    // ends. At 92 by 11 the inner box is 89.2 by 8.2 with a radius of 4.1, still a full half
    // circle.
    p.box(1.4, 1.4, w - 2.8, h - 2.8, h / 2 - 1.4).fill(Ink(0x4A3A30));
}

void hudFill(Painter& p, const Subject& subject) {
    struct Kind {
        std::string_view word;
        std::uint32_t color;
    };
    // The first match wins, so friend_2 and enemy_2 must stand before friend and enemy, or they
    // would get the plain green and red.
    constexpr Kind kKinds[] = {{"friend_2", 0xE8A43A}, {"enemy_2", 0xE8A43A}, {"friend", 0x66D84A},
                               {"enemy", 0xF0523A},    {"shield", 0xBFE8FF},  {"fg", 0xFFF3B0},
                               {"", 0xC88AFF}};
    const auto* kind = std::ranges::find_if(kKinds, [&](const Kind& each) { return subject.has(each.word); });
    const Ink ink(kind->color);
    const double w = p.width(), h = p.height();
    // Taking the shorter side rounds both lying and standing bars: 7 by 17 gives a box 3 wide with
    // a radius of 1.5.
    p.box(2, 2, w - 4, h - 4, std::min(w, h) / 2 - 2)
        .fill(Paint::linear(0, 2, 0, h - 2, {{0, ink.lighter(0.55)}, {0.45, ink}, {1, ink.darker(0.3)}}));
}

void skillPlate(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.from(0, h * 0.5)
        .curve(w * 0.08, h * 0.02, w * 0.3, h * 0.1, w * 0.5, h * 0.06)
        .curve(w * 0.75, h * 0.02, w * 0.94, h * 0.08, w, h * 0.46)
        .curve(w * 0.93, h * 0.98, w * 0.7, h * 0.9, w * 0.5, h * 0.94)
        .curve(w * 0.26, h * 0.98, w * 0.06, h * 0.92, 0, h * 0.5)
        .close()
        .fill(Paint::linear(0, 0, w, 0,
                            {{0, kLacquerDark.faded(0)},
                             {0.2, kLacquerDark.faded(0.92)},
                             {0.5, kLacquer},
                             {0.8, kLacquerDark.faded(0.92)},
                             {1, kLacquerDark.faded(0)}}));
    // The lines end at 0.1 and 0.9 of the width, just where their gold has faded to nothing, so no
    // blunt ends show.
    for (const double y : {0.12, 0.88})
        p.from(w * 0.1, h * y)
            .line(w * 0.9, h * y)
            .stroke(Paint::linear(0, 0, w, 0, {{0.1, kGold.faded(0)}, {0.5, kGold}, {0.9, kGold.faded(0)}}),
                    1.6);
}

// Leaves the closed outline as the current path for the caller to fill or stroke. Mask and frame
// share it, and since it is all fractions and both pictures have the same proportions, the frame
// fits the cut at twice the size.
static Painter& portraitShape(Painter& p) {
    const double w = p.width(), h = p.height();
    return p.from(w * 0.14, h * 0.1)
        .line(w * 0.98, h * 0.07)
        .line(w * 0.86, h * 0.82)
        .line(w * 0.02, h * 0.85)
        .close();
}

void portraitMask(Painter& p, const Subject&) {
    p.box(0, 0, p.width(), p.height()).fill(Ink(0, 0, 0));
    portraitShape(p).fill(Ink(1, 1, 1));
}

void portraitFrame(Painter& p, const Subject&) {
    // The wide dark stroke under the narrower gold leaves 3 points of lacquer showing on either
    // side.
    portraitShape(p).strokeKeep(kLacquerDark, 14).stroke(metal(0, p.height(), kGold), 8);
}

// --- treasures, each within 100 points of the origin

static void heldWeapon(Painter& p, Figure::Weapon weapon, std::string_view hand, double middle, double size) {
    // The weapon is the one a fighter carries: a bearer is set up, but only the limb that holds it
    // is painted.
    Figure bearer;
    bearer.weapon = weapon;
    bearer.cloth = bearer.trim = kGold;
    bearer.accent = kLacquer;
    // The transforms reach the points in reverse order: the point (40, middle) goes to the origin,
    // is scaled there and then turned, so the weapon tilts about its own middle.
    p.turn(35);
    p.scale(size, size);
    p.move(-40, -middle);
    paintLimb(p, bearer, hand);
}
static void halberd(Painter& p) { heldWeapon(p, Figure::Weapon::Halberd, "weapon", 76, 1.3); }
static void bow(Painter& p) { heldWeapon(p, Figure::Weapon::Bow, "weapon2", 118, 1.7); }

/// The eight signs of three lines, whole or broken, around the two fishes.
static void trigrams(Painter& p, Ink ink) {
    for (int sign = 0; sign < 8; ++sign) {
        // Eight turns of 45 degrees make a full circle, so the caller gets its direction back
        // without a save and restore.
        p.turn(45);
        for (int line = 0; line < 3; ++line) {
            const double y = -50 - 9 * line;
            // Each bit of the sign decides one line, the lowest bit the innermost. Sign 5 is
            // binary 101: whole, broken, whole. A broken line is two bars of 12 with a gap of 6.
            sign >> line & 1 ? p.box(-15, y, 30, 5.5) : p.box(-15, y, 12, 5.5).box(3, y, 12, 5.5);
        }
        p.fill(ink);
    }
    p.circle(0, 0, 34);
    contour(p, kPaper);
    // The dark half takes in the lower circle, then the light upper circle bites into it, which
    // gives the curved border. The dots come last, as either fill would cover them.
    p.arc(0, 0, 34, -90, 90).close().circle(0, 17, 17).fill(kInk);
    p.circle(0, -17, 17).circle(0, 17, 5).fill(kPaper);
    p.circle(0, -17, 5).fill(kInk);
}
static void battleArray(Painter& p) {
    // Equal outer and inner radii turn the four-pointed star into an octagon. The 22.5 degrees put
    // its flat sides, not its corners, behind the eight signs.
    p.star(0, 0, 92, 92, 4, 22.5).fillKeep(metal(-90, 90, kJade)).strokeKeep(kOutline, 10).stroke(kGold, 5);
    trigrams(p, kPaper);
}
static void compass(Painter& p) {
    p.circle(0, 0, 90);
    contour(p, metal(-90, 90, kGold), 3);
    p.circle(0, 0, 78);
    contour(p, Paint::radial(0, 0, 80, {{0, Ink(0x7A5AC0)}, {1, Ink(0x2E2060)}}));
    trigrams(p, kGold);
    p.turn(30);
    p.polygon({{0, -84}, {8, 0}, {0, 50}, {-8, 0}});
    // The colour changes within 4 points of the pivot, so the long end of the needle is red and
    // the short end silver.
    contour(p, Paint::down(-4, 4, Ink(0xF0523A), kSilver), 2);
    gem(p, 0, 0, 8, kGold);
}
static void furnace(Painter& p) {
    // Legs and handles come first so that the belly covers where they join.
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 36, 40)
            .curve(side * 62, 56, side * 42, 70, side * 58, 84)
            .strokeKeep(kOutline, 17)
            .stroke(kBronze, 12);
        p.from(side * 56, 0)
            .curve(side * 92, 0, side * 66, -34, side * 82, -50)
            .strokeKeep(kOutline, 14)
            .stroke(kGold, 9);
    }
    p.from(-46, -30).curve(-40, -72, 40, -72, 46, -30).close();
    contour(p, metal(-66, -30, kGold), 3);
    gem(p, 0, -72, 12, kJade);
    p.ellipse(0, 14, 64, 50);
    contour(p, metal(-36, 64, kBronze), 3);
    // The collar hides the seam between the lid, which ends at -30, and the belly, which begins at
    // -36.
    p.box(-56, -36, 112, 14, 6);
    contour(p, metal(-36, -22, kGold), 3);
    p.circle(0, 18, 24);
    contour(p, Paint::radial(0, 24, 30, {{0, Ink(0xFFF6B8)}, {0.5, Ink(0xFF8A24)}, {1, kLacquerDark}}), 3);
}

void treasure(Painter& p, const Subject& subject) {
    // The number is taken modulo 5, so 1 is the halberd and 5 comes round to the compass. A
    // further treasure needs both a new entry and a new divisor.
    constexpr void (*kTreasures[])(Painter&) = {compass, halberd, battleArray, furnace, bow};
    p.move(p.width() / 2, p.height() / 2);
    kTreasures[subject.number % 5](p);
}

// --- results

void resultRibbon(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    const Ink line(0x3A1210);
    for (const double side : {-1.0, 1.0}) {  // the swallow-tailed ends hang behind
        p.save();
        p.move(w / 2, 0);
        // One end is drawn in coordinates measured from the middle, and a side of -1 mirrors it.
        p.scale(side, 1);
        p.from(w * 0.3, h * 0.3).line(w * 0.495, h * 0.34).line(w * 0.455, h * 0.64).line(w * 0.49, h * 0.97);
        p.line(w * 0.3, h * 0.94).close();
        p.fillKeep(Paint::down(h * 0.3, h, kLacquer.darker(0.15), kLacquerDark.darker(0.2)))
            .stroke(line, 2.5);
        // The dark triangle is the fold, running from under the band to the end behind it.
        p.from(w * 0.3, h * 0.94).line(w * 0.37, h * 0.8).line(w * 0.3, h * 0.6).close().fill(line);
        p.restore();
    }
    const auto band = [&](double inset) -> Painter& {
        const double left = w * 0.13 + inset, right = w * 0.87 - inset, top = inset, low = h * 0.74 - inset;
        p.from(left, top + h * 0.1).curve(w * 0.35, top, w * 0.65, top, right, top + h * 0.1);
        return p.line(right, low + h * 0.1).curve(w * 0.65, low, w * 0.35, low, left, low + h * 0.1).close();
    };
    band(0).fillKeep(Paint::down(0, h * 0.8, Ink(0xD8452F), kLacquerDark)).stroke(line, 2.5);
    band(7).stroke(kGold, 2.2);
}

void resultStar(Painter& p, const Subject& subject) {
    // A five-pointed star reaches less far below its centre than above, so the centre sits a
    // little low to look balanced.
    const double x = p.width() / 2, y = x * 1.06, outer = x * 0.95, inner = x * 0.5;
    if (subject.has("socket"))
        return p.star(x, y, outer, inner, 5).fillKeep(kInk.faded(0.85)).stroke(kBronzeDark, x * 0.06);
    p.star(x, y, outer, inner, 5).fill(Paint::down(0, 2 * x, Ink(0xFFF4B0), Ink(0xFFB62A)));
    for (int ray = 0; ray < 5; ++ray) {  // each ray has a side in shadow
        p.save();
        p.move(x, y);
        p.turn(ray * 72);
        // The factors 0.588 and 0.809 are the sine and cosine of 36 degrees, the angle from a tip
        // to the next inner corner. On a canvas 100 wide that corner is at about (14.7, -20.2).
        p.from(0, 0).line(0, -outer).line(inner * 0.588, -inner * 0.809).close().fill(Ink(0xD9780F, 0.42));
        p.restore();
    }
    // The outline comes last to cover the edges of the shadows.
    p.star(x, y, outer, inner, 5).stroke(Ink(0x7A3A0C), x * 0.06);
}

void resultRays(Painter& p, const Subject&) {
    constexpr int kRays = 14;
    const double x = p.width() / 2;
    // A step is about 25.7 degrees, of which even rays fill half and odd ones 0.3. An even number
    // of rays keeps wide and narrow alternating all the way round.
    for (int ray = 0; ray < kRays; ++ray)
        p.from(x, x).arc(x, x, x, ray * 360.0 / kRays, (ray + (ray % 2 ? 0.3 : 0.5)) * 360 / kRays).close();
    const Ink light(0xFFD878);
    p.fill(Paint::radial(x, x, x, {{0, light.faded(0.8)}, {0.5, light.faded(0.25)}, {1, light.faded(0)}}));
    p.circle(x, x, x).fill(Paint::radial(x, x, x * 0.6, {{0, light.faded(0.6)}, {1, light.faded(0)}}));
}

// Names with hud_bg or hud_fg_ fit the plain hud_ pattern too; the narrower patterns stand above
// it.
static const Pictures registered = {
    {"*hud_bg*", {92, 11}, hudTrough},
    {"*hud_fg_*", {7, 17}, hudFill},
    {"*hud_*", {92, 11}, hudFill},
    {"*bubble/skillbg*", {190, 40}, skillPlate},
    {"*bubble/backing*", {120, 40}, shadow},
    {"*portrait_mask*", {200, 320}, portraitMask},
    {"*portrait_frame*", {400, 640}, portraitFrame},
    {"treasure/*", {200, 200}, treasure},
    {"*balance/ribbon*", {700, 120}, resultRibbon},
    {"*balance/rays*", {320, 320}, resultRays},
    {"*balance/s*", {100, 100}, resultStar},
};

}  // namespace art
