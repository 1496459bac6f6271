/*
 * Draws a triangle with an exclamation mark in it; one function serves both signs, red if the
 * subject has "error" and yellow otherwise, on fixed coordinates for 40 by 40.
 */
#include "art/Palette.h"
#include "art/Pictures.h"

namespace art {

namespace {

using namespace palette;

void warningSign(Painter& p, const Subject& subject) {
    const Ink ink = subject.has("error") ? Ink(0xFF4C23) : Ink(0xFFE347);
    p.polygon({{20, 3}, {38, 36}, {2, 36}}).fillKeep(ink).stroke(kInk, 2);
    p.box(18, 14, 4, 12, 2).fill(kInk);
    p.circle(20, 31, 2.4).fill(kInk);
}

const Pictures registered = {
    {"image/bag/bag_warn.png", {40, 40}, warningSign},
    {"image/bag/bag_error.png", {40, 40}, warningSign},
};

}  // namespace

}  // namespace art
