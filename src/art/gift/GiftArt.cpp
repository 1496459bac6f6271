/*
 * Paints the card behind goods on sale: a ground whose colour follows the subject's number, a gold
 * frame and two darkened panels.
 */
#include "art/Palette.h"
#include "art/Pictures.h"
#include "art/Things.h"

// The cards on which goods for money are shown, the dearer the more splendid.
namespace art {

namespace {

using namespace palette;

constexpr Ink kCards[] = {0x2F6FA8, 0x7A3FA8, 0xB5822A, 0xB03A2E};

void goodsCard(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    // The clamp keeps the index inside the table: 7 takes the last colour, -1 the first.
    const Ink ink = kCards[std::clamp(subject.number, 0, 3)];
    p.box(4, 4, w - 8, h - 8, 18);
    contour(p, Paint::down(0, h, ink.lighter(0.15), ink.darker(0.6)), 4);
    p.box(11, 11, w - 22, h - 22, 12).stroke(kGold, 2.5);
    p.box(18, 18, w - 36, 78, 10).fill(Ink(0, 0, 0, 0.6));
    // Leaves 102 free below: on a card 476 high it runs from 104 to 374.
    p.box(18, 104, w - 36, h - 206, 10).fill(Ink(0, 0, 0, 0.28));
    for (const double x : {24.0, w - 24})
        for (const double y : {24.0, h - 24}) p.star(x, y, 9, 4, 4).fill(kGold.lighter(0.3));
}

const Pictures registered = {{"image/gift/card*", {270, 476}, goodsCard}};

}  // namespace

}  // namespace art
