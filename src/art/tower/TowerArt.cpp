/*
 * Paints a backdrop of storeys that can repeat upwards, a stop sign, buff discs, chests and the
 * marks of the layers. Buffs and marks all go through onDisc with a ground, a thing and an ink: a
 * buff finds its three in a table by number, while each mark has them fixed in its own lambda. The
 * backdrop reuses one storey at two heights, and its numbers depend on the picture's height.
 */
#include "art/Architecture.h"
#include "art/Pictures.h"
#include "art/Things.h"

namespace art {

namespace {

using namespace palette;

constexpr Ink kRed{0xC2402E}, kOrange{0xE08A34}, kGreen{0x4E9A56}, kBlue{0x3E78B4}, kPurple{0x8650A8};
const HouseLook kRoom{Ink(0x2E4A54), Ink(0xC9AC7C), Ink(0x7E2F26), kGold, Ink(0x2A1C1A)};

/// A floor of planks, seen a little from above, and its beam.
void planks(Painter& p, double top) {
    const double w = p.width();
    constexpr double kDeep = 84, kBeam = 34;
    p.box(0, top, w, kDeep).fill(Paint::down(top, top + kDeep, Ink(0x6E4428), Ink(0xA36C3E)));
    // The seams fan out evenly from plank 5 in the middle, 118 apart at the back and 158 at the
    // front. Eleven on each side are enough to reach past the edges at the near end.
    for (int plank = -6; plank <= 16; ++plank)
        p.from(w / 2 + (plank - 5) * 118, top)
            .line(w / 2 + (plank - 5) * 158, top + kDeep)
            .stroke(Ink(0x4A2C1A, 0.55), 2);
    p.box(0, top + kDeep, w, kBeam)
        .fillKeep(Paint::down(top + kDeep, top + kDeep + kBeam, Ink(0x9A3A2A), Ink(0x5A1E18)))
        .stroke(kRoom.line, 3);
    for (double x = 40; x < w; x += 140) p.circle(x, top + kDeep + kBeam / 2, 7).fill(kGold);
}

/// Two storeys, one for the odd layers and one for the even. Above and below them the same ones follow.
void storeys(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    constexpr double kEven = 520, kOdd = 150;
    p.box(0, 0, w, h).fill(Ink(0x2A1C1A));
    // The odd storey is drawn twice, one picture height apart, so copies stacked on each other
    // join. At a height of 705 the lower one stands at 855 and shows only its top 100, and the
    // picture below continues it. The lowest goes first because the planks above it overlap its
    // ceiling.
    for (const auto& [foot, bays] :
         {std::pair(kOdd + h, "wwcwd"), std::pair(kEven, "dwcww"), std::pair(kOdd, "wwcwd")}) {
        storey(p, w / 2, foot, w / 2 + 20, 250, bays, kRoom);
        // The veil darkens the room only; planks and lanterns come later and stay bright.
        p.box(0, foot - 250, w, 250)
            .fill(Paint::down(foot - 250, foot, Ink(0x140C10, 0.66), Ink(0x140C10, 0.3)));
        planks(p, foot);
        for (const double x : {w * 0.34, w * 0.64}) lantern(p, x, foot - 232, 26);
    }
}

/// A post with a crossed board, the same from both sides.
void stopSign(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    groundShadow(p, w / 2, h - 8, w * 0.35);
    p.box(w / 2 - 7, h * 0.3, 14, h * 0.66, 3);
    contour(p, Paint::down(0, h, Ink(0x9A6A3C), Ink(0x5A3A20)), 3);
    p.box(8, 14, w - 16, h * 0.42, 8);
    contour(p, Paint::down(14, h * 0.5, Ink(0xD8A866), Ink(0x9A6A3C)), 3.4);
    // The bars are centred on the origin, which lies in the middle of the board, so opposite turns
    // cross exactly there.
    for (const double turn : {-32.0, 32.0}) {
        p.save();
        p.move(w / 2, 14 + h * 0.21);
        p.turn(turn);
        p.box(-44, -6, 88, 12, 4);
        contour(p, Ink(0xC2402E), 2.6);
        p.restore();
    }
}

struct BuffLook {
    int type;
    Ink ground;
    Thing thing;
    Ink ink;
};
const BuffLook kBuffs[] = {
    {2041, kRed, blade, kOrange},   {2042, kPurple, book, kPurple},   {2044, kBlue, armor, kBlue},
    {2045, kBlue, pendant, kGreen}, {2051, kGreen, peach, kRed},      {2052, kOrange, jewel, kRed},
    {2053, kGreen, helmet, kGreen}, {2054, kOrange, feather, kGreen}, {2055, kBlue, boots, kBlue},
    {50029, kRed, token, kOrange},  {50030, kGreen, seal, kGreen},
};

// Looks the number up by type: 2044 gives the armor on blue. An unknown number falls back to the
// first row, the blade on red.
void buff(Painter& p, const Subject& subject) {
    const auto* found = std::ranges::find(kBuffs, subject.number, &BuffLook::type);
    const BuffLook& look = found == std::end(kBuffs) ? kBuffs[0] : *found;
    onDisc(p, look.ground, look.thing, look.ink);
}

template <bool isOpen>
void chest(Painter& p, const Subject&) {
    p.save();
    p.move(p.width() / 2, p.height() / 2);
    // The chest is drawn in units of a hundredth of the picture round its middle, so 130 gives a
    // factor of 1.3.
    p.scale(p.width() / 100, p.height() / 100);
    chestThing(p, kGold, isOpen);
    p.restore();
}

// The ink goes unused, but the parameter must stay: onDisc takes things of this form. The finial
// stands on the height that the roof returns, set 2 lower so that no gap shows.
void pagodaTop(Painter& p, Ink) {
    const double eave = floorWithRoof(p, 0, 44, 26, 30, "w", {}, 26);
    finial(p, 0, eave + 2, 16);
}

const Pictures registered = {
    {"image/pata/storeys*", {1480, 705}, storeys},
    {"image/pata/stop*", {150, 170}, stopSign},
    {"image/pata/buff_*", {100, 100}, buff},
    {"image/pata/card_closed*", {130, 130}, chest<false>},
    {"image/pata/card_open*", {130, 130}, chest<true>},
    {"image/pata/pata_layerFight*",
     {60, 60},
     [](Painter& p, const Subject&) { onDisc(p, kRed, blade, kOrange); }},
    {"image/pata/pata_layerBuff*",
     {60, 60},
     [](Painter& p, const Subject&) { onDisc(p, kBlue, bottle, kGreen); }},
    {"image/pata/pata_layerBox*",
     {60, 60},
     [](Painter& p, const Subject&) { onDisc(p, kOrange, closedChest, kGold); }},
    {"image/pata/pata_layerTop*",
     {60, 60},
     [](Painter& p, const Subject&) { onDisc(p, kPurple, pagodaTop, kGold); }},
};

}  // namespace

}  // namespace art
