
/*
 * Paints the buttons, plates, bars and warning glows shown during a battle. The table at the end
 * ties patterns of picture names to a size and a painting function, which reads the stem, number
 * or words of its Subject to pick colours and signs. Round buttons call roundButton first, because
 * it sets the coordinates in which their signs and locks are drawn; the other painters work in the
 * picture's own points. Nothing is remembered from one picture to the next.
 */
#include "art/Palette.h"
#include "art/Pictures.h"

// What the battle screen lays over the field. A picture's name tells its state: "auto_on", "multiple_lock".
namespace art {

using namespace palette;

namespace {

constexpr Ink kSign = kPaper;

// top and bottom count in the coordinates in force at the call: -44 and 44 around a button's
// centre, but 0 and the full height in legendFrame.
Paint gilding(double top, double bottom) {
    return Paint::linear(0, top, 0, bottom, {{0, kGold.lighter(0.5)}, {0.45, kGold}, {1, kBronzeDark}});
}

/// A round button's body. Its sign is then drawn around (0, 0), in a hundred points.
void roundButton(Painter& p, Ink face) {
    // Scaling comes first, so the move counts in hundredths: on a button of 92 points it lands at
    // 46, the centre. Both stay in force after the return, and the callers' signs and locks rely
    // on that.
    p.scale(p.width() / 100, p.height() / 100);
    p.move(50, 50);
    // Four discs, each smaller than the last, leave rims of 1.5 ink, 4.5 gold and 1.5 ink around
    // the face.
    p.circle(0, 0, 45).shadow(0, 2, 3, Ink(0, 0, 0, 0.6)).fill(kInk);
    p.circle(0, 0, 43.5).fill(gilding(-44, 44));
    p.circle(0, 0, 39).fill(kInk);
    p.circle(0, 0, 37.5)
        .fill(Paint::radial(0, -16, 56, {{0, face.lighter(0.25)}, {0.55, face}, {1, face.darker(0.55)}}));
}

void smallLock(Painter& p) {
    p.arc(30, -33, 7, 180, 360).strokeKeep(kInk, 7).stroke(kSilver, 3.5);
    p.box(19, -33, 22, 18, 3).fillKeep(gilding(-33, -15)).stroke(kInk, 2);
    p.circle(30, -24, 2.5).fill(kInk);
}

/// Arrowheads that point to the right, in the upper half of a button.
void arrows(Painter& p, int count, Ink ink) {
    for (int i = 0; i < count; ++i) {
        // Each arrowhead is 17 wide and starts where the one before ended. The offset keeps the
        // row near the centre: one spans -7 to 10, two -15 to 19, three -23 to 28.
        const auto x = static_cast<float>(17 * i - 8 * count + 1);
        p.polygon({{x, -24}, {x + 17, -11}, {x, 2}}).strokeKeep(kInk, 3).fill(ink);
    }
}

void note(Painter& p) {
    p.from(-8, 14).line(-8, -16).line(16, -22).line(16, 8).stroke(kSign, 5);
    p.ellipse(-14, 15, 8.5, 6.5).ellipse(10, 9, 8.5, 6.5).fill(kSign);
}

void speaker(Painter& p) {
    p.polygon({{-23, -8}, {-13, -8}, {0, -20}, {0, 20}, {-13, 8}, {-23, 8}}).fill(kSign);
    for (const double radius : {11, 21}) p.arc(1, 0, radius, -48, 48).stroke(kSign, 4);
}

void shakenPhone(Painter& p) {
    p.box(-11, -20, 22, 40, 4).stroke(kSign, 4);
    for (const double side : {-1, 1}) {
        p.from(side * 20, -13).line(side * 26, -6).line(side * 20, 0).line(side * 26, 6).line(side * 20, 13);
        p.stroke(kSign, 3);
    }
}

/// Opaque in the middle and gone at both ends.
Paint fadingSideways(double width, Ink ink, double edge) {
    // edge is the share of the width in which the ink comes in, and again goes out. It has to stay
    // below a half to keep the stops in order: 0.4 gives 0, 0.4, 0.6 and 1.
    return Paint::linear(0, 0, width, 0,
                         {{0, ink.faded(0)}, {edge, ink}, {1 - edge, ink}, {1, ink.faded(0)}});
}

}  // namespace

static void autoButton(Painter& p, const Subject& subject) {
    // The locked picture counts as on and keeps the bright face; in fastResultButton a lock dulls
    // it.
    const bool isOn = subject.stem == "auto_on" || subject.stem == "auto_lock";
    roundButton(p, isOn ? kLacquer : kIndigoDark);
    const Ink ink = isOn ? kGold.lighter(0.4) : kSign;
    p.save();
    p.move(0, -10);
    // Draws one curved arrow, turns half a circle and draws it again. The restore below also takes
    // back the lift of 10, without which the lock would sit too high.
    for (int half = 0; half < 2; ++half) {
        p.arc(0, 0, 15, 200, 325).stroke(ink, 5);
        p.polygon({{19, -15}, {18, 0}, {5, -6}}).fill(ink);
        p.turn(180);
    }
    p.restore();
    if (subject.has("lock")) smallLock(p);
}

static void speedButton(Painter& p, const Subject& subject) {
    const bool isDouble = subject.number == 2;
    roundButton(p, isDouble ? kLacquer : kIndigoDark);
    arrows(p, isDouble ? 2 : 1, isDouble ? kGold.lighter(0.4) : kSign);
    p.write(isDouble ? "x2" : "x1", 0, 19, {.size = 26, .edge = kInk, .edgeWidth = 2, .serif = false});
    if (subject.has("lock")) smallLock(p);
}

static void fastResultButton(Painter& p, const Subject& subject) {
    const bool isLocked = subject.has("lock");
    roundButton(p, isLocked ? kIndigoDark : kLacquer);
    arrows(p, 3, isLocked ? kSign : kGold.lighter(0.4));
    if (isLocked) smallLock(p);
}

static void pauseButton(Painter& p, const Subject&) {
    roundButton(p, kIndigoDark);
    p.box(-15, -17, 11, 34, 3).box(4, -17, 11, 34, 3).fill(kSign);
}

static void commentButton(Painter& p, const Subject& subject) {
    roundButton(p, subject.has("open") ? kLacquer : kIndigoDark);
    p.box(-23, -25, 46, 30, 8).fill(kSign);
    p.polygon({{-12, 4}, {2, 4}, {-14, 15}}).fill(kSign);
    // The plus sign replaces the dots and returns at once, so "send" wins over "close". stroke
    // gives back nothing, which lets a void function return the call.
    if (subject.has("send")) return p.from(-9, -10).line(9, -10).from(0, -19).line(0, -1).stroke(kInk, 4.5);
    for (const double x : {-11, 0, 11}) p.circle(x, -10, 3.5).fill(kInk);
    if (subject.has("close"))
        p.from(-22, -28).line(22, 12).strokeKeep(kInk, 8).stroke(kLacquer.lighter(0.15), 4);
}

static void focusButton(Painter& p, const Subject&) {
    roundButton(p, kIndigoDark);
    p.move(0, -5);
    p.circle(0, 0, 17).stroke(kSign, 4);
    // The turns add up, and four of 90 degrees bring the coordinates back to where they began. The
    // hairs run from 10 to 25 and so cross the ring at 17.
    for (int quarter = 0; quarter < 4; ++quarter, p.turn(90)) p.from(10, 0).line(25, 0).stroke(kSign, 4);
    p.circle(0, 0, 4).fill(kLacquer.lighter(0.2));
}

// Serves three rows of the table; a picture with neither "buffs" nor "tags" gets the upward arrow.
static void bonusButton(Painter& p, const Subject& subject) {
    roundButton(p, kJadeDark);
    if (subject.has("buffs")) return p.star(0, -5, 24, 10, 5).fill(kSign);
    if (subject.has("tags"))
        return p.polygon({{-16, -26}, {16, -26}, {16, 16}, {0, 4}, {-16, 16}}).fill(kSign);
    p.polygon({{0, -29}, {21, -6}, {9, -6}, {9, 14}, {-9, 14}, {-9, -6}, {-21, -6}}).fill(kSign);
}

/// What lies on a unit that may be tapped, and the ring that closes around that in a combo.
static void targetRing(Painter& p, const Subject& subject) {
    // The 9 points left at the border hold the widest stroke below, 16, which reaches 8 beyond the
    // circle.
    const double middle = p.width() / 2, radius = middle - 9;
    const bool closes = subject.has("closing");
    // "closing" outranks "focus", and a closing ring stays hollow.
    const Ink ink = closes ? Ink(0xFFF4C8) : subject.has("focus") ? Ink(0xFF4A30) : Ink(0xFFC62E);
    if (!closes)
        p.circle(middle, middle, radius)
            .fill(Paint::radial(middle, middle, radius, {{0.3, ink.faded(0.05)}, {1, ink.faded(0.45)}}));
    // Strokes of 16, 12 and 8 lie on top of each other, so their faint light adds up toward the
    // line and makes a halo. cardGlow does the same.
    for (double width = 16; width > 4; width -= 4)
        p.circle(middle, middle, radius).stroke(ink.faded(0.14), width);
    p.circle(middle, middle, radius).stroke(ink, closes ? 4 : 6);
}

static void pauseSwitch(Painter& p, const Subject& subject) {
    // Decides how the ending is read: "music_on" shows the switch as on, and so does "shake_off".
    const bool isShake = subject.stem.starts_with("shake");
    // The pictures of the shake are named after what a tap does.
    const bool isOn = subject.stem.ends_with(isShake ? "_off" : "_on");
    roundButton(p, isOn ? kJadeDark : kWood);
    (isShake ? shakenPhone : subject.stem.starts_with("music") ? note : speaker)(p);
    if (!isOn) p.from(-24, -24).line(24, 24).strokeKeep(kInk, 9).stroke(kLacquer.lighter(0.15), 5);
}

static void roundPlate(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    // Lays the plate's outline, drawn in by the given inset. It starts and ends at y = -4, above
    // the picture, and is not closed, so no stroke runs along the top.
    const auto shape = [&](double in) -> Painter& {
        return p.from(in, -4)
            .curve(30 + in, 4, 14 + in, h - 8 - in, 56, h - 8 - in)
            .line(w - 56, h - 8 - in)
            .curve(w - 14 - in, h - 8 - in, w - 30 - in, 4, w - in, -4);
    };
    shape(0).shadow(0, 3, 4, Ink(0, 0, 0, 0.5)).fillKeep(Paint::down(0, h, kInk, kWood)).stroke(kGold, 2.5);
    shape(6).stroke(kBronze.faded(0.6), 1);
    p.star(w / 2, h - 8, 8, 4, 4).fillKeep(kGold).stroke(kInk, 1);
}

static void consolePlate(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(0, 2, w, h).fill(fadingSideways(w, kInk.faded(0.82), 0.16));
    p.box(0, 0, w, 2.5).fill(fadingSideways(w, kGold, 0.2));
    p.box(0, 6, w, 1).fill(fadingSideways(w, kBronze.faded(0.6), 0.25));
}

/// Behind the words that cross the whole screen.
static void cueBand(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const Ink ink = subject.has("boss") ? kLacquerDark : kInk;
    p.box(0, 2, w, h - 4).fill(fadingSideways(w, ink.faded(0.88), 0.32));
    for (const double y : {2.0, h - 3.5}) p.box(0, y, w, 1.5).fill(fadingSideways(w, kGold, 0.4));
}

/// Reddens the screen's edges.
static void dangerVeil(Painter& p, const Subject&) {
    constexpr Ink kBlood(0xD01010);
    // In a space of 2 by 2 the round gradient takes on the picture's proportions. A corner is
    // about 1.41 from the centre and gets the full 0.7; the middle of an edge is at 1 / 1.4 = 0.71
    // of the radius and gets only about 0.2.
    p.scale(p.width() / 2, p.height() / 2);
    p.box(0, 0, 2, 2).fill(Paint::radial(1, 1, 1.4, {{0.6, kBlood.faded(0)}, {1, kBlood.faded(0.7)}}));
}

static void cardGlow(Painter& p, const Subject& subject) {
    const bool isDanger = subject.has("danger");
    const Ink ink = isDanger ? Ink(0xFF2A1A) : Ink(0xFFD84A);
    // Room for the glow, whose widest stroke, 30, reaches 15 outwards. A picture of 150 leaves a
    // box of 112.
    constexpr double kMargin = 19;
    const double side = p.width() - 2 * kMargin;
    if (isDanger) p.box(kMargin, kMargin, side, side, 10).fill(ink.faded(0.35));
    for (double width = 30; width > 4; width -= 3)
        p.box(kMargin, kMargin, side, side, 10).stroke(ink.faded(0.11), width);
    p.box(kMargin, kMargin, side, side, 10).stroke(ink.lighter(isDanger ? 0.1 : 0.7), 3.5);
}

static void cardBar(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    if (subject.has("trough")) return p.box(0.5, 0.5, w - 1, h - 1, 4).fillKeep(kInk).stroke(kBronzeDark, 1);
    // The first row whose text occurs anywhere in the stem wins, so "hpfg_2" has to stand before
    // "hpfg", which would otherwise take both.
    constexpr std::pair<std::string_view, Ink> kInks[] = {
        {"hpfg_2", 0xE8A43A}, {"hpfg", 0x5CD044}, {"mpfg", 0xFFC62E},    {"_mp", 0xFFC62E},
        {"_x1", 0xE0382A},    {"_x2", 0xF08A24},  {"_x3", 0x5CB844},     {"_x4", 0x3C8CE0},
        {"_x5", 0xA858D8},    {"_red", 0xC8402E}, {"_yellow", 0xC8961E}, {"_green", 0x449A38},
        {"", 0x4AC4FF}};
    // The result is used without a test for the end, so some row has to fit whatever stem arrives.
    // Keep that true when changing the rows.
    const Ink ink = std::ranges::find_if(kInks, [&](const auto& each) {
                        return subject.stem.find(each.first) != std::string::npos;
                    })->second;
    p.box(2, 2, w - 4, h - 4, 2.5)
        .fill(Paint::linear(0, 2, 0, h - 2, {{0, ink.lighter(0.55)}, {0.45, ink}, {1, ink.darker(0.3)}}));
}

static void legendFrame(Painter& p, const Subject&) {
    const double middle = p.width() / 2;
    // The star's notches lie at the radius of the gold disc drawn next, so only its points stick
    // out. At 140 points the radii are 69, 58 and 52.
    p.star(middle, middle, middle - 1, middle - 12, 16).fillKeep(gilding(0, p.height())).stroke(kInk, 1.5);
    p.circle(middle, middle, middle - 12).fillKeep(gilding(0, p.height())).stroke(kInk, 1.5);
    p.circle(middle, middle, middle - 18).fillKeep(kWoodDark).stroke(kInk, 2);
}

static void energyBall(Painter& p, const Subject&) {
    constexpr Ink kBlue(0x4AC4FF);
    const double middle = p.width() / 2;
    p.circle(middle, middle, middle)
        .fill(Paint::radial(middle, middle, middle, {{0.4, kBlue}, {1, kBlue.faded(0)}}));
    // The core's radius is fixed at 24, to suit a picture of 96. The glow behind is solid only up
    // to 0.4 * 48 = 19.2, so it is already fading where the core ends.
    p.circle(middle, middle, 24)
        .fillKeep(
            Paint::radial(middle - 7, middle - 8, 34, {{0, kBlue.lighter(1)}, {0.5, kBlue}, {1, kIndigo}}))
        .stroke(kBlue.lighter(0.8), 2);
    p.star(middle, middle, 17, 4, 4).fill(kBlue.lighter(0.95));
}

/// A pip of the counters that tell their pips apart by colour.
static void energyStone(Painter& p, const Subject& subject) {
    const double middle = p.width() / 2;
    if (subject.stem.ends_with("empty")) {
        p.circle(middle, middle, middle / 2).fillKeep(kStone.faded(0.6)).stroke(kInk, 1.5);
        return;
    }
    // Only the ending of the stem counts, and an unknown one gives jade.
    const Ink ink = subject.stem.ends_with("hei")   ? kInk
                    : subject.stem.ends_with("bai") ? kPaper
                    : subject.stem.ends_with("red") ? kLacquer
                                                    : kJade;
    p.circle(middle, middle, middle - 2)
        .fillKeep(Paint::radial(middle, middle * 0.7, middle, {{0, ink.lighter(0.3)}, {1, ink}}))
        .stroke(kBronze, 1.5);
}

// A name can fit several rows: "console/energy_caopi_halo" fits two halo rows and also the stone
// row further down, which has another size and painter. Keep the halo rows ahead of the stones
// when adding to the table.
static const Pictures registered = {
    {"*battleui/auto_*", {92, 92}, autoButton},
    {"*battleui/multiple_*", {92, 92}, speedButton},
    {"*battleui/btn_break*", {92, 92}, fastResultButton},
    {"*battleui/btn_pause*", {72, 72}, pauseButton},
    {"*battleui/bulletscreen_*", {76, 76}, commentButton},
    {"*battleui/btn_focus*", {76, 76}, focusButton},
    {"*battleui/btn_bonus*", {76, 76}, bonusButton},
    {"*battleui/btn_tags*", {76, 76}, bonusButton},
    {"*battleui/btn_buffs*", {76, 76}, bonusButton},
    {"*battleui/combo/*_ring*", {200, 200}, targetRing},
    {"*battleui/boss/progress_*", {252, 26}, cardBar},
    {"image/balance/amount_*", {416, 22}, cardBar},
    {"*battleui/pausewnd/*", {104, 104}, pauseSwitch},
    {"*battleui/round_plate*", {360, 64}, roundPlate},
    {"*battleui/console_plate*", {900, 96}, consolePlate},
    {"*battleui/cue_band*", {740, 80}, cueBand},
    {"*battleui/low_hp*", {370, 180}, dangerVeil},
    {"*battleui/card_*", {150, 150}, cardGlow},
    {"*battleui/progress/tb_*", {108, 13}, cardBar},
    {"*battleui/legend_frame*", {140, 140}, legendFrame},
    {"*battleui/energyball*", {96, 96}, energyBall},
    {"*console/energy_*_halo*", {96, 96}, energyBall},
    {"*console/energy_caopi*_halo*", {96, 96}, energyBall},
    {"*console/energy_sunhao*_halo*", {96, 96}, energyBall},
    {"*console/energy_caopi*", {28, 28}, energyStone},
    {"*console/energy_sunhao*", {28, 28}, energyStone},
};

}  // namespace art
