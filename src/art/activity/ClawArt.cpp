/*
 * Paints the parts of two machines, each as a picture of its own that the table at the end ties to
 * a path and a size. Most painters work in the picture's own coordinates and derive edges from its
 * width and height, while others use fixed measures that suit the registered size. Only the tokens
 * look at the subject, whose number picks the thing and its ground.
 */
#include "art/Pictures.h"
#include "art/Things.h"

// The claw machine.
namespace art {

namespace {

using namespace palette;

constexpr Ink kRed{0xC8402F}, kSteel{0xB9C2CC}, kGlass{0xBFE4F2};

void cabinet(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    // These are the widths of the frame around the window. At 900 by 580 the window spans x 46 to
    // 854 and y 74 to 534.
    constexpr double kPost = 46, kRoof = 74, kFoot = 46;
    p.box(2, 2, w - 4, h - 4, 26).fillKeep(Paint::down(0, h, kRed.lighter(0.15), kRed.darker(0.35)));
    p.stroke(kOutline, 4);
    p.box(kPost, kRoof, w - 2 * kPost, h - kRoof - kFoot, 10)
        .fillKeep(Paint::down(kRoof, h, Ink(0x2C4C6A), Ink(0x7A5A86)))
        .stroke(kGold, 5);
    p.box(kPost + 4, h - kFoot - 96, w - 2 * kPost - 8, 92, 6)
        .fill(Paint::down(h - kFoot - 96, h - kFoot, Ink(0xF2C9A0, 0.5), Ink(0xC47A5A, 0.85)));
    // Two faint slanted bands over the window pass for reflections, so they come after what lies
    // behind the glass. At width 900 the second runs from x 558 to 628 at the top and from 428 to
    // 498 at the foot.
    for (const double x : {0.16, 0.62})
        p.from(w * x, kRoof + 8)
            .line(w * x + 70, kRoof + 8)
            .line(w * x - 60, h - kFoot - 8)
            .line(w * x - 130, h - kFoot - 8)
            .close()
            .fill(kGlass.faded(0.1));
    // The bulbs are spread from post to post in steps of a fourteenth of the window, about 57.7 at
    // width 900.
    for (double x = kPost; x <= w - kPost; x += (w - 2 * kPost) / 14)
        p.circle(x, kRoof / 2, 9)
            .fillKeep(Paint::radial(x - 2, kRoof / 2 - 3, 11, {{0, Ink(0xFFF8D8)}, {1, kGold}}))
            .stroke(kOutline, 2);
}

// The shade changes only across the width, so the rope can be stretched in length without a
// visible change.
void rope(Painter& p, const Subject&) {
    p.box(0, 0, p.width(), p.height())
        .fill(Paint::linear(0, 0, p.width(), 0, {{0, kSteel}, {1, Ink(0x5A636C)}}));
}

void claw(Painter& p, const Subject&) {
    // From here on the origin is the centre and the picture is 130 units wide, a scale of 1 at the
    // registered size. Nothing restores this, so later shapes must use these units too.
    p.move(p.width() / 2, p.height() / 2);
    p.scale(p.width() / 130, p.height() / 130);
    for (const double side : {-1.0, 1.0})
        p.from(side * 12, -36)
            .curve(side * 70, -30, side * 66, 28, side * 26, 54)
            .strokeKeep(kOutline, 14)
            .stroke(kSteel, 8);
    // The housing hides the upper ends of the prongs, which start at y -36.
    p.box(-26, -62, 52, 34, 10);
    contour(p, metal(-62, -28, kRed), 3);
    p.circle(0, -45, 7).fill(kGold);
}

// --- the machine with the heroes --------------------------------------------------------------------------

void belt(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h).fill(Paint::down(0, h, Ink(0x6A4A32), Ink(0x2E2018)));
    p.box(0, 0, w, 20).fill(Paint::down(0, 20, Ink(0x59636C), Ink(0x343B42)));
    // At width 1480 the last rivet stands at x 1462, still whole.
    for (double x = 10; x < w; x += 44) p.box(x, 4, 6, 12, 2).fill(kSteel.faded(0.5));
    for (const double y : {22.0, h - 5}) p.box(0, y, w, 4).fill(kGold);
}

void arrow(Painter& p, const Subject&) {
    const auto w = static_cast<float>(p.width()), h = static_cast<float>(p.height());
    // The arrow points left. Its outer corners keep 2 from the edges so that the outline isn't cut
    // off.
    p.polygon({{2, h / 2},
               {w * 0.55F, 2},
               {w * 0.55F, h * 0.3F},
               {w - 2, h * 0.3F},
               {w - 2, h * 0.7F},
               {w * 0.55F, h * 0.7F},
               {w * 0.55F, h - 2}})
        .fillKeep(Paint::down(0, h, kGold.lighter(0.3), kGold.darker(0.2)))
        .stroke(kOutline, 2);
}

// Drawn from the foot up: the rod ends 22 above the lower edge, inside the base, and the knob
// covers its top.
void stick(Painter& p, const Subject&) {
    const double x = p.width() / 2, h = p.height();
    p.ellipse(x, h - 20, 50, 18);
    contour(p, metal(h - 38, h - 2, kSteel.darker(0.3)), 3);
    p.box(x - 8, 40, 16, h - 62, 6);
    contour(p, Paint::linear(x - 8, 0, x + 8, 0, {{0, kSteel.lighter(0.3)}, {1, kSteel.darker(0.4)}}), 2.5);
    p.circle(x, 36, 30);
    contour(p, Paint::radial(x - 10, 26, 40, {{0, kRed.lighter(0.5)}, {1, kRed.darker(0.2)}}), 3);
}

void slot(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(3, 3, w - 6, h - 6, 12);
    contour(p, metal(0, h, kRed), 3);
    p.box(w / 2 - 5, 18, 10, h - 36, 4).fillKeep(Ink(0x120A08)).stroke(kGold, 3);
}

// Within this namespace the name hides the token of Things.h, which takes an ink instead of a
// subject.
void token(Painter& p, const Subject& subject) {
    constexpr std::pair<Thing, Ink> kThings[] = {
        {peach, Ink(0xF08A7A)}, {pendant, Ink(0x5FC49A)}, {seal, Ink(0xE0B040)}};
    constexpr Ink kGrounds[] = {Ink(0x7A3A50), Ink(0x2A5A6A), Ink(0x5A3A7A)};
    // Both tables are read with this index and need three entries each. A stem without a number
    // gives 0 and so the peach; 7 gives the seal.
    const auto kind = static_cast<std::size_t>(std::clamp(subject.number, 1, 3) - 1);
    onDisc(p, kGrounds[kind], kThings[kind].first, kThings[kind].second);
}

const Pictures registered = {
    {"image/wawaji/cabinet*", {900, 580}, cabinet}, {"image/wawaji/rope*", {8, 100}, rope},
    {"image/wawaji/claw*", {130, 130}, claw},       {"image/wawaji/belt.png", {1480, 116}, belt},
    {"image/wawaji/arrow.png", {40, 28}, arrow},    {"image/wawaji/stick.png", {130, 130}, stick},
    {"image/wawaji/slot.png", {84, 84}, slot},      {"image/wawaji/token*", {80, 80}, token},
};

}  // namespace

}  // namespace art
