/*
 * Draws a burning cauldron and the brick smithy behind it. Both are built from back to front, and
 * later shapes hide the ends of earlier ones, so the order of the calls is part of the picture.
 * All coordinates are fixed for the sizes in the table at the end.
 */
#include "art/Palette.h"
#include "art/Pictures.h"

namespace art {

namespace {

using namespace palette;

constexpr Ink kFire{0xFF8A2A}, kFlameCore{0xFFE9A0};

// `foot` is the y of the base and `high` is measured upwards from it; the tip leans to the right
// by a fifth of `wide`.
void flame(Painter& p, double x, double foot, double wide, double high) {
    p.from(x - wide, foot)
        .curve(x - wide * 1.3, foot - high * 0.5, x - wide * 0.1, foot - high * 0.6, x + wide * 0.2,
               foot - high)
        .curve(x + wide * 0.3, foot - high * 0.6, x + wide * 1.3, foot - high * 0.4, x + wide, foot)
        .close()
        .fill(Paint::down(foot - high, foot, kFire.faded(0.8), kFlameCore));
}

/// A bronze cauldron on three legs, with the fire in it.
void furnace(Painter& p, const Subject&) {
    constexpr double kX = 190, kRim = 126;
    // The gradient spans the whole cauldron, so legs, handles, belly and rim are all lit from the
    // same side.
    const Paint bronze = Paint::linear(
        60, 0, 320, 0, {{0, kBronzeDark.darker(0.4)}, {0.4, kBronze}, {1, kBronzeDark.darker(0.5)}});
    p.ellipse(kX, 322, 150, 16).fill(kInk.faded(0.6));
    for (const double side : {-1.0, 0.0, 1.0}) {
        // Each outer leg is moved 18 further out at its foot, so they splay: tops at 110, 190 and
        // 270, feet at 92, 190 and 288.
        const double x = kX + side * 80, foot = x + side * 18;
        p.from(x - 22, 230).line(x + 22, 230).line(foot + 12, 324).line(foot - 12, 324).close();
        p.fillKeep(bronze).stroke(kInk, 3);
    }
    for (const double side : {-1.0, 1.0})
        p.box(kX + side * 112 - 17, kRim - 48, 34, 56, 8).stroke(bronze, 11);
    flame(p, kX - 52, kRim, 30, 70);
    flame(p, kX + 52, kRim, 30, 78);
    // The tallest flame comes last of the three, in front of the others. Belly and rim follow and
    // cover their feet.
    flame(p, kX, kRim, 42, 116);
    p.from(74, kRim).curve(30, 330, 350, 330, 306, kRim).close().fillKeep(bronze).stroke(kInk, 3);
    p.box(52, kRim - 8, 276, 24, 10).fillKeep(bronze).stroke(kInk, 3);
    for (double x = 90; x < 290; x += 26) p.box(x, kRim + 28, 17, 13, 2).stroke(kGold.faded(0.6), 2);
    p.circle(kX, 218, 34)
        .fillKeep(Paint::radial(kX, 218, 34, {{0, kFlameCore}, {1, kLacquer}}))
        .stroke(kGold, 5);
}

/// A brick smithy in the glow of its fire.
void forge(Painter& p, const Subject&) {
    constexpr double kFloor = 470, kBrickWide = 120, kBrickHigh = 47;
    p.box(0, 0, p.width(), kFloor).fill(Paint::down(0, kFloor, kInk, kWood));
    for (int row = 0; row * kBrickHigh < kFloor; ++row) {
        // Odd rows begin half a brick outside the left edge. The boxes only gather in one path
        // here.
        for (double x = -(row % 2) * kBrickWide / 2; x < p.width(); x += kBrickWide)
            p.box(x, row * kBrickHigh, kBrickWide, kBrickHigh);
    }
    // This single stroke draws the joints of the whole wall and must come before the next shape is
    // painted.
    p.stroke(kInk.faded(0.35), 2);
    p.box(0, kFloor, p.width(), p.height() - kFloor).fill(Paint::down(kFloor, p.height(), kWoodDark, kInk));
    for (const double radius : {300, 340})
        p.ellipse(740, 540, radius, radius / 6).stroke(kBronze.faded(0.25), 3);
    p.box(0, 0, p.width(), p.height())
        .fill(Paint::radial(740, 380, 760,
                            {{0, kFire.faded(0.36)}, {0.45, kFire.faded(0.06)}, {1, kInk.faded(0.5)}}));
}

const Pictures registered = {
    {"image/decompose/furnace.png", {380, 340}, furnace},
    {"image/decompose/forge.jpg", {1480, 720}, forge},
};

}  // namespace

}  // namespace art
