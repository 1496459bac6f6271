/*
 * Paints a steaming bowl with one of three fillings, and a panel with rays and an emblem. `dish`
 * sets up the coordinates first, and the fillings and the steam rely on them: x is 0 in the middle
 * of the bowl, and sizes are those of a 220 by 180 picture. `hall` works from the real width and
 * height instead.
 */
#include "art/Pictures.h"
#include "art/SkinArt.h"
#include "art/Things.h"
#include "engine/Skins.h"

// The welfare window: the meals of the day, and the hall of those who come back.
namespace art {

namespace {

using namespace palette;

void steam(Painter& p, double x) {
    p.from(x, 66).curve(x - 16, 50, x + 16, 36, x, 14).stroke(Ink(0xFFFFFF, 0.5), 6);
}

void rice(Painter& p) {
    for (const double x : {-46.0, 0.0, 46.0}) p.circle(x, 78, 32).fill(Ink(0xFFFBF0));
    p.circle(0, 62, 30).fill(Ink(0xFFFFFF));
}
void noodles(Painter& p) {
    p.ellipse(0, 88, 84, 18).fill(Ink(0xD98A3C));
    for (double x = -66; x <= 66; x += 22)
        p.from(x - 20, 92).curve(x - 10, 66, x + 12, 66, x + 22, 92).stroke(Ink(0xFFE3A0), 7);
    for (const double x : {-30.0, 34.0}) p.circle(x, 80, 11).fill(Ink(0x6FA84A));
}
void dumplings(Painter& p) {
    for (const double x : {-50.0, 0.0, 50.0}) {
        p.ellipse(x, 78, 34, 24).fillKeep(Ink(0xFFF3DC)).stroke(Ink(0xC9A877), 3);
        p.from(x - 20, 70).curve(x - 6, 60, x + 6, 60, x + 20, 70).stroke(Ink(0xC9A877), 3);
    }
}

/// A steaming bowl; what is in it tells the meal.
void dish(Painter& p, const Subject& subject) {
    constexpr void (*kContents[])(Painter&) = {rice, noodles, dumplings};
    p.scale(p.width() / 220, p.height() / 180);
    // Comes after the scaling, so that 110 is half of the 220 design units whatever the real width
    // is.
    p.move(110, 0);
    p.ellipse(0, 166, 84, 12).fill(Ink(0, 0, 0, 0.35));
    for (const double x : {-30.0, 4.0, 38.0}) steam(p, x);
    // Before the bowl, whose front then covers the lower part of the food: the rice reaches down
    // to 110, the rim lies at 90.
    kContents[std::clamp(subject.number, 1, 3) - 1](p);
    p.from(-94, 90).curve(-84, 168, 84, 168, 94, 90).close();
    contour(p, Paint::down(90, 160, Ink(0xC8402F), Ink(0x7A1D18)), 4);
    p.from(-84, 108).curve(-40, 120, 40, 120, 84, 108).stroke(kGold, 5);
}

/// Looks like the panel of the other pages, whose place it takes.
void hall(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    paintSkin(p, *findSkin("panel_dark"), {});
    for (int ray = 0; ray < 12; ++ray) {
        // Each ray starts from the untouched coordinates; without save and restore the moves and
        // turns would add up. Twelve steps of 30 degrees close the circle.
        p.save();
        p.move(w * 0.15, h * 0.2);
        p.turn(ray * 30);
        p.from(0, 0).line(w, -46).line(w, 46).close().fill(Ink(0xFFD36A, 0.07));
        p.restore();
    }
    p.save();
    p.move(w * 0.135, h * 0.17);
    p.scale(1.9, 1.9);
    honour(p, {});
    p.restore();
}

const Pictures registered = {
    {"image/welfare/dish*", {220, 180}, dish},
    {"image/language/*/login_diamond*", {1168, 604}, hall},
};

}  // namespace

}  // namespace art
