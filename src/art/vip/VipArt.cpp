#include "art/Palette.h"
#include "art/Pictures.h"
#include "art/Things.h"

// What the VIP window sells.
namespace art {

namespace {

constexpr int kMostJewels = 12;

/// The dearer the goods, the larger the heap.
void jewels(Painter& p, const Subject& subject) {
    const Ink ink = subject.has("/red/") ? Ink(0xE8406A) : Ink(0x4FB4FF);
    p.ellipse(80, 122, 66, 12).fill(Ink(0, 0, 0, 0.35));
    int left = std::clamp(subject.number, 1, kMostJewels);
    const int lowest = left > 9 ? 5 : left > 5 ? 4 : left > 2 ? 3 : left;
    for (int row = 0; left > 0 && row < lowest; ++row) {
        const int inRow = std::min(left, lowest - row);
        for (int place = 0; place < inRow; ++place) {
            const double x = 80 + (place - (inRow - 1) / 2.0) * 27;
            gem(p, x, 106 - row * 24, 17, place % 2 == row % 2 ? ink.lighter(0.2) : ink);
        }
        left -= inRow;
    }
}

void monthCard(Painter& p, Ink ink) {
    p.box(16, 26, 128, 90, 12);
    contour(p, Paint::linear(16, 26, 144, 116, {{0, ink.lighter(0.35)}, {0.55, ink}, {1, ink.darker(0.35)}}),
            4);
    p.box(24, 34, 112, 74, 8).stroke(ink.lighter(0.6), 2.5);
    gem(p, 80, 70, 24, Ink(0x4FB4FF));
    for (const double x : {40.0, 120.0}) p.star(x, 52, 9, 4, 5).fill(Ink(0xFFF4C8));
}

void goldenCard(Painter& p, const Subject&) { monthCard(p, Ink(0xE0A030)); }
void purpleCard(Painter& p, const Subject&) { monthCard(p, Ink(0x8A4AD0)); }

const Pictures registered = {
    {"image/vip/*", {160, 140}, jewels},
    {"image/vip/vip_type13.png", {160, 140}, purpleCard},
    {"image/vip/vip_type14.png", {160, 140}, goldenCard},
};

}  // namespace

}  // namespace art
