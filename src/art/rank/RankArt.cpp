/*
 * Draws a block arrow, green and upwards for a rise or red and downwards for a fall.
 */
#include "art/Pictures.h"
#include "art/Things.h"

namespace art {

namespace {

template <bool isRise>
void arrow(Painter& p, const Subject&) {
    const Ink ink(isRise ? 0x61E23E : 0xFF4C23);
    // At a height of 48 a rise puts the tip at 2 and the foot at 46; a fall swaps them, so one
    // outline serves both.
    const double w = p.width(), h = p.height(), tip = isRise ? 2 : h - 2, foot = h - tip;
    p.from(w / 2, tip)
        .line(w - 2, h / 2)
        .line(w * 0.68, h / 2)
        .line(w * 0.68, foot)
        .line(w * 0.32, foot)
        .line(w * 0.32, h / 2)
        .line(2, h / 2)
        .close();
    contour(p, Paint::down(0, h, ink.lighter(0.35), ink.darker(0.15)), 2.2);
}

const Pictures registered = {
    {"image/rank/rank_up*", {40, 48}, arrow<true>},
    {"image/rank/rank_down*", {40, 48}, arrow<false>},
};

}  // namespace

}  // namespace art
