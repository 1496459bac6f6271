/*
 * Paints heaps of gems, whose size follows the subject's number, and two cards that share one
 * drawing and differ in their ink. The table at the end ties picture names and sizes to these
 * functions.
 */
#include "art/Palette.h"
#include "art/Pictures.h"
#include "art/Things.h"

// What the VIP window sells.
namespace art {

namespace {

struct Heap {
    // Keep gems at or below lowestRow * (lowestRow + 1) / 2, as 15 is for 5: each row holds one
    // less than the row under it, and the loop in `jewels` ends only when all gems are placed.
    int gems, lowestRow;
    double radius;
};
/// The dearer the goods, the larger the heap.
constexpr Heap kHeaps[] = {{1, 1, 30}, {2, 2, 30}, {3, 2, 32}, {4, 3, 28},  {5, 3, 29},  {6, 3, 30},
                           {7, 4, 26}, {8, 4, 26}, {9, 4, 26}, {10, 4, 27}, {14, 5, 22}, {15, 5, 23}};

void jewels(Painter& p, const Subject& subject) {
    const Ink ink = subject.has("/red/") ? Ink(0xE8406A) : Ink(0x4FB4FF);
    const auto [gems, lowestRow, radius] =
        kHeaps[static_cast<std::size_t>(std::clamp(subject.number, 1, 12) - 1)];
    p.ellipse(80, 126, 40 + 6 * lowestRow, 12).fill(Ink(0, 0, 0, 0.35));
    for (int row = 0, left = gems; left > 0; ++row) {
        // Fills from the bottom: 14 gems on a lowest row of 5 give rows of 5, 4, 3 and 2.
        const int inRow = std::min(left, lowestRow - row);
        for (int place = 0; place < inRow; ++place) {
            // Centres the row on 80: three gems stand at -1, 0 and 1 steps, two at -0.5 and 0.5.
            const double x = 80 + (place - (inRow - 1) / 2.0) * radius * 1.3;
            gem(p, x, 130 - radius * (0.9 + row), radius, place % 2 == row % 2 ? ink.lighter(0.2) : ink);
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
