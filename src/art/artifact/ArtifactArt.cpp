/*
 * Draws what belongs to artifacts: their cards and plaques, the furnace glow behind stars, and the
 * parts of a wheel of fortune. The table at the end ties each function to a file name or pattern
 * and a size. Colours come from the subject's number or hue, and one function may serve several
 * pictures by asking for a word in the name, as the two pointers do. Nothing is random: flames and
 * sparks are spread by remainders, so a picture comes out the same each time.
 */
#include "art/IconArt.h"
#include "art/Palette.h"
#include "art/Pictures.h"
#include "art/Things.h"

namespace art {

namespace {

using namespace palette;

// --- cards ------------------------------------------------------------------------------------------------

/// A niche in the light of the artifact's quality.
void cardGround(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    // The numbers in the names start one below the quality, so picture 0 gets the ink of quality
    // 1.
    const Ink ink = qualityInk(subject.number + 1);
    // Two strokes share one path: the wider dark one goes first and shows 0.8 on each side of the
    // narrower bright one.
    p.box(2, 2, w - 4, h - 4, 12)
        .fillKeep(Paint::down(0, h, ink.darker(0.62), ink.darker(0.82)))
        .strokeKeep(kOutline, 4)
        .stroke(Paint::down(0, h, ink.lighter(0.3), ink.darker(0.4)), 2.4);
    p.ellipse(w / 2, h * 0.36, w * 0.42, h * 0.4)
        .fill(Paint::radial(w / 2, h * 0.36, w * 0.42, {{0, ink.faded(0.75)}, {1, ink.faded(0)}}));
    // A dark strip for text along the lower edge; at a height of 186 it runs from 140 to 180.
    p.box(6, h - 46, w - 12, 40, 9).fill(kInk.faded(0.55));
}

void selection(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(4, 4, w - 8, h - 8, 14).strokeKeep(kGold.faded(0.35), 8).stroke(kGold.lighter(0.3), 4);
}

/// A bronze plaque that shows the artifact; one that nobody has drawn bears its name.
void plaque(Painter& p, const Subject& subject) {
    const bool isSet = subject.stem.starts_with("set");
    const Ink inlay = isSet ? kLacquerDark : kJadeDark;
    p.star(50, 50, 47, isSet ? 43 : 40, 8).fillKeep(metal(4, 96, kBronze)).stroke(kOutline, 2.5);
    p.circle(50, 50, 34).fillKeep(Paint::down(16, 84, inlay, inlay.darker(0.45))).stroke(kGold, 2);
    // Sets are never looked up, so they always bear their name. For the others a null from
    // `thingNamed` leads to the name as well.
    if (const Thing thing = isSet ? nullptr : thingNamed(subject.name)) {
        p.save();
        p.move(50, 50);
        p.scale(0.74, 0.74);
        thing(p, subject.hue().lighter(0.15));
        // Leaving here keeps the name from being written over the thing, and the restore still
        // pairs with the save above.
        return p.restore();
    }
    p.write(subject.name, 50, 50,
            {.size = 30, .fill = Paint::down(34, 66, kPaper, kGold), .edge = kInk, .edgeWidth = 2}, 60);
}

// --- stars ------------------------------------------------------------------------------------------------

/// Fire that rises in a furnace.
void starGlow(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h, 16).fill(Paint::down(0, h, Ink(0xFFD65A), Ink(0xB0300E)));
    for (int flame = 0; flame < 9; ++flame) {
        // The remainders run 0, 2, 4, 1, 3 and then repeat, so neighbours differ in height without
        // any randomness. Flame 2 reaches 0.35 + 4 * 0.11 = 0.79 of the height.
        const double x = w * (flame + 0.5) / 9, reach = h * (0.35 + flame * 7 % 5 * 0.11);
        p.from(x - 22, h)
            .curve(x - 26, h - reach * 0.5, x + 6, h - reach * 0.6, x, h - reach)
            .curve(x + 24, h - reach * 0.6, x + 26, h - reach * 0.3, x + 22, h)
            .close()
            .fill(Paint::down(h - reach, h, Ink(0xFFF3B0, 0.75), Ink(0xFF8A2A, 0.1)));
    }
    // The remainders keep each spark inside the registered 215 by 200: x stays within 10 to 204
    // and y within 8 to 191. Spark 3 lands at 64, 149.
    for (int spark = 0; spark < 26; ++spark)
        p.circle(10 + spark * 83 % 195, 8 + spark * 47 % 184, 1.2 + spark % 3).fill(Ink(0xFFFBE0, 0.9));
}

// --- the wheel --------------------------------------------------------------------------------------------

void plate(Painter& p, const Subject&) {
    constexpr int kSectors = 8;
    const double middle = p.width() / 2, rim = middle - 4;
    p.circle(middle, middle, rim).fillKeep(metal(0, p.height(), kGold)).stroke(kOutline, 4);
    for (int sector = 0; sector < kSectors; ++sector) {
        const Ink ink = sector % 2 ? kLacquer.darker(0.25) : kIndigo.darker(0.2);
        // Angles are in degrees, run clockwise and have 0 at the right, so sector 0 starts at the
        // top and a border, not a sector's middle, stands there. The 45 here and the 22.5 below
        // belong to eight sectors and must change with `kSectors`.
        const double from = 45.0 * sector - 90;
        p.from(middle, middle)
            .arc(middle, middle, rim - 16, from, from + 45)
            .close()
            .fillKeep(Paint::radial(middle, middle, rim, {{0, ink.darker(0.5)}, {1, ink.lighter(0.12)}}))
            .stroke(kBronze, 3);
    }
    // Every second stud sits on a border between sectors, the others over their middles. They lie
    // 8 inside the rim, halfway across the golden band of 16 that the sectors leave free.
    for (int stud = 0; stud < 2 * kSectors; ++stud) {
        p.save();
        p.move(middle, middle);
        p.turn(22.5 * stud);
        p.circle(0, 8 - rim, 4).fill(kPaper);
        p.restore();
    }
}

/// Its tip points upwards, and the picture's middle is the hub.
void pointer(Painter& p, const Subject& subject) {
    const double x = p.width() / 2, hub = p.height() / 2;
    // The name alone tells the two pointers apart; the one with "more" is slimmer, silver and has
    // a smaller hub.
    const bool isFirst = !subject.has("more");
    const Ink ink = isFirst ? Ink(0xFFB62E) : kSilver;
    const double half = isFirst ? 13 : 8;
    p.polygon({{static_cast<float>(x), 4},
               {static_cast<float>(x + half), 40},
               {static_cast<float>(x + half * 0.55), static_cast<float>(hub)},
               {static_cast<float>(x - half * 0.55), static_cast<float>(hub)},
               {static_cast<float>(x - half), 40}})
        .fillKeep(Paint::linear(x - half, 0, x + half, 0, {{0, ink.lighter(0.35)}, {1, ink.darker(0.3)}}))
        .stroke(kOutline, 2.5);
    // The hub comes last because it hides the blunt end of the blade.
    p.circle(x, hub, isFirst ? 36 : 22).fillKeep(metal(hub - 36, hub + 36, kGold)).stroke(kOutline, 3);
}

void wonMark(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(1, 5, w - 2, h - 10, 5).fillKeep(kLacquerDark.faded(0.9)).stroke(kGold, 2);
    p.write("已获得", w / 2, h / 2, {.size = 22, .fill = kPaper});
}

const Pictures registered = {
    {"image/icon/artifact/*", {100, 100}, plaque},
    {"image/artifact/ariti_bg*", {200, 186}, cardGround},
    {"image/artifact/selected.png", {208, 194}, selection},
    {"image/artifact/star_glow.png", {215, 200}, starGlow},
    {"image/artifact/wheel.png", {540, 540}, plate},
    {"image/artifact/wheel_pointer.png", {80, 270}, pointer},
    {"image/artifact/wheel_pointer_more.png", {60, 250}, pointer},
    {"image/artifact/wheel_won.png", {84, 44}, wonMark},
};

}  // namespace

}  // namespace art
