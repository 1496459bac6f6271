#include "art/Pictures.h"
#include "art/Things.h"

// The claw machine.
namespace art {

namespace {

using namespace palette;

constexpr Ink kRed{0xC8402F}, kSteel{0xB9C2CC}, kGlass{0xBFE4F2};

void cabinet(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    constexpr double kPost = 46, kRoof = 74, kFoot = 46;
    p.box(2, 2, w - 4, h - 4, 26).fillKeep(Paint::down(0, h, kRed.lighter(0.15), kRed.darker(0.35)));
    p.stroke(kOutline, 4);
    p.box(kPost, kRoof, w - 2 * kPost, h - kRoof - kFoot, 10)
        .fillKeep(Paint::down(kRoof, h, Ink(0x2C4C6A), Ink(0x7A5A86)))
        .stroke(kGold, 5);
    p.box(kPost + 4, h - kFoot - 96, w - 2 * kPost - 8, 92, 6)
        .fill(Paint::down(h - kFoot - 96, h - kFoot, Ink(0xF2C9A0, 0.5), Ink(0xC47A5A, 0.85)));
    for (const double x : {0.16, 0.62})
        p.from(w * x, kRoof + 8)
            .line(w * x + 70, kRoof + 8)
            .line(w * x - 60, h - kFoot - 8)
            .line(w * x - 130, h - kFoot - 8)
            .close()
            .fill(kGlass.faded(0.1));
    for (double x = kPost; x <= w - kPost; x += (w - 2 * kPost) / 14)
        p.circle(x, kRoof / 2, 9)
            .fillKeep(Paint::radial(x - 2, kRoof / 2 - 3, 11, {{0, Ink(0xFFF8D8)}, {1, kGold}}))
            .stroke(kOutline, 2);
}

void rope(Painter& p, const Subject&) {
    p.box(0, 0, p.width(), p.height())
        .fill(Paint::linear(0, 0, p.width(), 0, {{0, kSteel}, {1, Ink(0x5A636C)}}));
}

void claw(Painter& p, const Subject&) {
    p.move(p.width() / 2, p.height() / 2);
    p.scale(p.width() / 130, p.height() / 130);
    for (const double side : {-1.0, 1.0})
        p.from(side * 12, -36)
            .curve(side * 70, -30, side * 66, 28, side * 26, 54)
            .strokeKeep(kOutline, 14)
            .stroke(kSteel, 8);
    p.box(-26, -62, 52, 34, 10);
    contour(p, metal(-62, -28, kRed), 3);
    p.circle(0, -45, 7).fill(kGold);
}

const Pictures registered = {
    {"image/wawaji/cabinet*", {900, 580}, cabinet},
    {"image/wawaji/rope*", {8, 100}, rope},
    {"image/wawaji/claw*", {130, 130}, claw},
};

}  // namespace

}  // namespace art
