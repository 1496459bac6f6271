#include "art/Painter.h"
#include "art/Pictures.h"
#include "art/Subject.h"

// The roads of the legions' war, and the banners behind its legions.
namespace art {

namespace {

void trodden(Painter& p, const Subject&) {
    p.ellipse(p.width() / 2, p.height() / 2 + 1, p.width() / 2 - 1, p.height() / 2 - 2);
    p.fillKeep(Ink(0xF3DFA6, 0.85)).stroke(Ink(0x6B4A2A, 0.7), 1.5);
}

/// A cloth in the force's colour, which fades towards the figures on it.
void banner(Painter& p, const Subject& subject) {
    const Ink cloth = subject.has("Red") ? Ink(0x9A2A22) : Ink(0x24528A);
    const double w = p.width(), h = p.height();
    p.box(2, 2, w - 4, h - 4, 14);
    p.fillKeep(Paint::linear(0, 0, w, 0, {{0, cloth.lighter(0.1)}, {1, cloth.darker(0.45)}}));
    p.stroke(Ink(0xE2BF72), 2.5);
}

const Pictures registered = {
    {"image/legionwar/road.png", {16, 12}, trodden},
    {"image/legionwar/war_result*", {600, 96}, banner},
};

}  // namespace

}  // namespace art
