/*
 * Draws the war's points as buildings of three sizes, and a pennant for each force. Every building
 * starts from a foot line just above the lower edge, lays its shadow there and is built up from
 * it, so later pieces cover earlier ones. One colour, read from the picture's name, tints both the
 * house and its banners.
 */
#include "art/Architecture.h"
#include "art/Pictures.h"

// The points of the legions' war, in the colour of who holds them, and its battlefield.
namespace art {

namespace {

using namespace palette;

// Red is tested first and wins if a name holds both colours; a name with neither gets grey.
Ink forceInk(const Subject& subject) {
    return subject.has("red") || subject.has("Red")     ? Ink(0xC0392B)
           : subject.has("blue") || subject.has("Blue") ? Ink(0x2F6FB0)
                                                        : Ink(0x8C857B);
}

HouseLook lookFor(const Subject& subject) {
    return {forceInk(subject).darker(0.1), Ink(0xE6D2A8), Ink(0x7A4A30)};
}

/// Sharpened logs around a watch-tower.
void stockade(Painter& p, const Subject& subject) {
    const double w = p.width(), foot = p.height() - 10;
    groundShadow(p, w / 2, foot, w * 0.44);
    // The tower stands 16 above the foot line, and the logs drawn afterwards hide its lower part.
    floorWithRoof(p, w / 2, foot - 16, 24, 34, "w", lookFor(subject), 24);
    // Nine logs, 10 wide: at a width of 120 they stand 11.4 apart, which leaves narrow gaps.
    for (int log = -4; log <= 4; ++log) {
        const double x = w / 2 + log * w * 0.095;
        p.from(x - 5, foot)
            .line(x - 5, foot - 24)
            .line(x, foot - 32)
            .line(x + 5, foot - 24)
            .line(x + 5, foot)
            .close();
        p.fillKeep(Ink(0xA8743E)).stroke(Ink(0x33241F), 1.8);
    }
    bannerPole(p, w * 0.84, foot - 4, 62, forceInk(subject));
}

void fortress(Painter& p, const Subject& subject) {
    const double w = p.width(), foot = p.height() - 10;
    groundShadow(p, w / 2, foot, w * 0.46);
    stoneBase(p, w / 2, foot, w * 0.42, 34, 20);
    floorWithRoof(p, w / 2, foot - 34, w * 0.27, 28, "wdw", lookFor(subject), 28);
    bannerPole(p, w * 0.88, foot - 8, 74, forceInk(subject));
}

/// Two storeys on a high wall.
void city(Painter& p, const Subject& subject) {
    const double w = p.width(), foot = p.height() - 12;
    groundShadow(p, w / 2, foot, w * 0.47);
    stoneBase(p, w / 2, foot, w * 0.44, 48, 30);
    // The returned height is the foot of the next storey, so the lower one must be drawn first.
    const double upper = floorWithRoof(p, w / 2, foot - 48, w * 0.32, 32, "wwdww", lookFor(subject), 28);
    floorWithRoof(p, w / 2, upper, w * 0.2, 24, "www", lookFor(subject), 26);
    for (const double x : {0.08, 0.92}) bannerPole(p, w * x, foot - 10, 92, forceInk(subject));
}

void flag(Painter& p, const Subject& subject) {
    pennant(p, p.width() / 2, 2, p.width() - 8, p.height() - 4, forceInk(subject));
}

const Pictures registered = {
    {"image/legionwar/1_*", {120, 110}, stockade},  {"image/legionwar/2_*", {136, 124}, fortress},
    {"image/legionwar/5_*", {136, 124}, fortress},  {"image/legionwar/[34]_*", {170, 176}, city},
    {"image/legionwar/war_force*", {36, 40}, flag},
};

}  // namespace

}  // namespace art
