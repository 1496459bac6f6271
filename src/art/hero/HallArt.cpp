/*
 * Paints one wide background, a hall at night, from back to front: wall, floor, windows and
 * pillars, ceiling beam, and at last the light over everything. The floor's edge and the light's
 * place are shared constants, so wall, tiles, pillars and glow stay in line when one of them
 * changes.
 */
#include "art/Palette.h"
#include "art/Pictures.h"

namespace art {

namespace {

using namespace palette;

constexpr double kFloor = 400, kLightX = 400;

void lattice(Painter& p, double left) {
    constexpr double kWide = 216, kTop = 110, kHigh = 230, kMesh = 36;
    p.box(left, kTop, kWide, kHigh, 4)
        .fillKeep(Paint::down(kTop, kTop + kHigh, Ink(0x2A3A5C), Ink(0x5A5060)))
        .stroke(kWoodDark, 10);
    for (double x = kMesh; x < kWide; x += kMesh) p.from(left + x, kTop).line(left + x, kTop + kHigh);
    // Stopping 20 short leaves out a bar at 216, which would crowd the lower edge at 230.
    for (double y = kMesh; y < kHigh - 20; y += kMesh) p.from(left, kTop + y).line(left + kWide, kTop + y);
    p.stroke(kWoodDark, 3);
}

void pillar(Painter& p, double x) {
    p.box(x - 24, 0, 48, kFloor + 14)
        .fill(Paint::linear(
            x - 24, 0, x + 24, 0,
            {{0, kLacquerDark.darker(0.4)}, {0.4, kLacquer.darker(0.25)}, {1, kLacquerDark.darker(0.5)}}));
    p.box(x - 32, kFloor + 2, 64, 22, 6).fill(kStone.darker(0.45));
    p.box(x - 27, 96, 54, 10, 2).fill(kBronzeDark);
}

void floorTiles(Painter& p) {
    p.box(0, kFloor, p.width(), p.height() - kFloor)
        .fill(Paint::down(kFloor, p.height(), Ink(0x4A3A30), Ink(0x241A16)));
    // The joints spread from below the light: one at 700 is 300 away from it and ends 660 away, at
    // 1060.
    for (double x = -600; x < p.width() + 600; x += 130)
        p.from(x, kFloor).line(kLightX + (x - kLightX) * 2.2, p.height());
    for (const double below : {0, 34, 82, 150, 240})
        p.from(0, kFloor + below).line(p.width(), kFloor + below);
    p.stroke(kInk.faded(0.5), 2);
}

/// The generals' hall at night, lit where the hero stands.
void hall(Painter& p, const Subject&) {
    p.box(0, 0, p.width(), kFloor).fill(Paint::down(0, kFloor, kInk, kWood));
    floorTiles(p);
    // Starting 510 left of the light puts pillars at 230 and 570 and centres the window between
    // them on 400, right behind the glow.
    for (double x = kLightX - 510; x < p.width(); x += 340) {
        lattice(p, x + 62);
        pillar(p, x);
    }
    p.box(0, 0, p.width(), 84).fill(Paint::down(0, 84, kInk.darker(0.3), kWoodDark));
    p.box(0, 84, p.width(), 4).fill(kBronzeDark);
    p.box(0, 0, p.width(), p.height())
        .fill(Paint::radial(kLightX, 340, 760,
                            {{0, kGold.faded(0.34)}, {0.35, kGold.faded(0.04)}, {1, kInk.faded(0.5)}}));
}

const Pictures registered = {{"image/hero/hall.jpg", {1480, 720}, hall}};

}  // namespace

}  // namespace art
