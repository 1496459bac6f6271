/*
 * Draws a magnifying lens twice over: at its own 170-point size, and as an item icon that fills a
 * tile and then calls the same routine in a shifted, smaller frame.
 */
#include "art/Pictures.h"
#include "art/Things.h"

namespace art {

namespace {

/// The lens that passes over the ground when a chapter's treasure is searched for.
void lens(Painter& p, const Subject&) {
    p.scale(p.width() / 170, p.height() / 170);
    // The handle goes first, so the rim's stroke covers its inner end at (102, 102).
    p.from(102, 102).line(152, 152).strokeKeep(kOutline, 26).stroke(Ink(0x8A5530), 18);
    p.circle(68, 68, 52)
        .fillKeep(Paint::radial(52, 48, 70, {{0, Ink(0xFFFFFF, 0.6)}, {1, Ink(0xBFE4F2, 0.2)}}))
        .strokeKeep(kOutline, 18)
        .stroke(palette::kGold, 11);
}

void lensItem(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h).fill(Paint::radial(w / 2, h / 2, w * 0.8, {{0, Ink(0x6F9A8C)}, {1, Ink(0x274A42)}}));
    p.move(w * 0.14, h * 0.14);
    p.scale(0.74, 0.74);
    lens(p, subject);
}

const Pictures registered = {
    {"image/treasure/lens*", {170, 170}, lens},
    {"image/icon/item/2041601*", {100, 100}, lensItem},
};

}  // namespace

}  // namespace art
