/*
 * Paints the pictures of a contest: round badges for its fights, the back of a hidden card and the
 * courtyard behind. The table at the end ties path patterns to a size and a painter, and a painter
 * that serves several patterns asks its subject which colours, sign or layout to use. The painters
 * share no state. Each works from the size of its canvas and from back to front, so later shapes
 * cover earlier ones.
 */
#include "art/Architecture.h"
#include "art/Pictures.h"
#include "art/SceneArt.h"
#include "art/Things.h"

namespace art {

namespace {

using namespace palette;

/// A fight of the race for the next grade: still to come, won or lost.
void raceFight(Painter& p, const Subject& subject) {
    // Half the width serves for both axes, so the picture must be square: 130 wide puts the centre
    // at 65 and the outer radius at 61.
    const double middle = p.width() / 2;
    const bool isWon = subject.has("success"), isLost = subject.has("fail");
    const Ink metal = isWon ? kGold : isLost ? kStone : kBronzeDark;
    p.circle(middle, middle, middle - 4);
    contour(
        p,
        Paint::radial(middle, middle * 0.7, middle * 1.3, {{0, metal.lighter(0.5)}, {1, metal.darker(0.35)}}),
        4);
    p.circle(middle, middle, middle * 0.74)
        .fillKeep(Paint::down(0, p.height(), isWon ? kLacquer : Ink(0x3A3432),
                              isWon ? kLacquerDark : Ink(0x221D1C)))
        .stroke(metal.darker(0.4), 3);
    const Ink letter = isWon ? kGold : isLost ? kSilver : kBronze.faded(0.5);
    p.write(isWon    ? "胜"
            : isLost ? "负"
                     : "战",
            middle, middle, {middle * 0.86, letter, kOutline, 5, true, 0});
}

/// The back of a card that hides an opponent.
void cardBack(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(3, 3, w - 6, h - 6, 16);
    contour(p, Paint::down(0, h, Ink(0x8A2E28), Ink(0x4A1616)), 5);
    p.box(14, 14, w - 28, h - 28, 10).stroke(kGold, 3);
    // Two squares, one turned by 45 degrees, make an eight-pointed star. The restore undoes the
    // turn and the move, so the second square starts from the plain canvas again.
    for (const double turn : {0.0, 45.0}) {
        p.save();
        p.move(w / 2, h / 2);
        p.turn(turn);
        p.box(-58, -58, 116, 116, 8).stroke(kGold.faded(0.55), 3);
        p.restore();
    }
    p.write("?", w / 2, h / 2, {74, kGold, kOutline, 5, true, 0});
}

/// A courtyard in the clouds before the emperor's hall; on the first page the best stand on its dais.
void ladderGround(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const bool isTop = !subject.stem.ends_with("1");
    p.box(0, 0, w, h)
        .fill(
            Paint::down(0, h, isTop ? Ink(0xF2B46A) : Ink(0x8FB6D8), isTop ? Ink(0x8A4630) : Ink(0x3E5A7C)));
    const HouseLook far{Ink(0x7A5A50), Ink(0xD8A878), Ink(0x9A4A38), kGold, Ink(0x5A3A34)};
    const double middle = w * (subject.stem == "cs_open" ? 0.5 : 0.38);
    // Each storey returns the height of its top, on which the next one and at last the finial
    // stand, so the order is from the ground up.
    double top = floorWithRoof(p, middle, h * 0.36, 330, 90, "wwdww", far, 60);
    top = floorWithRoof(p, middle, top, 210, 60, "wdw", far, 54);
    finial(p, middle, top, 26);
    p.box(0, h * 0.36, w, h * 0.64).fill(Paint::down(h * 0.36, h, Ink(0xC9B8A0), Ink(0x7C6A5C)));
    for (int row = 0; row < 9; ++row) {
        // The square of the row widens the gaps towards the viewer: at a height of 720, rows 0, 4
        // and 8 lie at 259.2, 374.4 and 720.
        const double y = h * 0.36 + h * 0.64 * row * row / 64;
        p.from(0, y).line(w, y).stroke(Ink(0x4A3A34, 0.3), 2);
    }
    for (int joint = -12; joint <= 12; ++joint)
        p.from(middle + joint * 60, h * 0.36).line(middle + joint * 190, h).stroke(Ink(0x4A3A34, 0.25), 2);
    // Only a stem that ends in "1" goes without the dais; "cs_open" has it too. It comes after the
    // tiles because it covers them.
    if (!isTop) return;
    p.from(middle - 470, h * 0.36)
        .line(middle + 470, h * 0.36)
        .line(middle + 520, h * 0.44)
        .line(middle - 520, h * 0.44)
        .close();
    p.fill(Paint::down(h * 0.36, h * 0.44, kLacquer.lighter(0.1), kLacquer));
    p.box(middle - 520, h * 0.44, 1040, 18).fill(Paint::down(h * 0.44, h * 0.47, kGold, kBronzeDark));
}

const Pictures registered = {
    {"image/crossserver/crossserver_fightbg*", {130, 130}, raceFight},
    {"image/crossserver/crossserver_fightsuccess*", {130, 130}, raceFight},
    {"image/crossserver/crossserver_fightfail*", {130, 130}, raceFight},
    {"image/crossserver/crossserver_matchitem*", {252, 286}, cardBack},
    {"image/crossserver/crossserver_bg*", {1480, 720}, ladderGround},
    {"*language/*/cs_open*", {1480, 720}, ladderGround},
};

}  // namespace

}  // namespace art
