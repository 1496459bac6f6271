/*
 * Paints banners, seals, mats and reel faces from plain shapes. The table at the end ties name
 * patterns to a size and a painter function, and three of those painters use the subject's number
 * to pick a row from a small array. Each such lookup clamps the number first, so an unexpected one
 * draws the nearest row instead of reading outside the array. The three training pictures share
 * one mat and differ in its ink and in what lies on it.
 */
#include <array>

#include "art/Palette.h"
#include "art/Pictures.h"
#include "art/Things.h"

// What a legion does together: blessings, training, the lucky cat.
namespace art {

namespace {

using namespace palette;

// The thing is drawn in ink; ground is left to the caller, which uses it for the cloth or the disc
// behind.
struct Symbol {
    Thing thing;
    Ink ink;
    Ink ground;
};

// Moves the origin to x, y and then scales, so a size of 116 enlarges the thing 1.16 times. Save
// and restore keep both changes from reaching later strokes.
void showIn(Painter& p, const Symbol& symbol, double x, double y, double size) {
    p.save();
    p.move(x, y);
    p.scale(size / 100, size / 100);
    symbol.thing(p, symbol.ink);
    p.restore();
}

/// By attribute, from 4: life, the physical ones, the magic ones.
constexpr std::array<Symbol, 5> kBlessings = {{{peach, Ink(0xF08A9A), Ink(0x8A2F3C)},
                                               {blade, Ink(0xD8DEE6), Ink(0x9A4A22)},
                                               {armor, Ink(0xC9A25A), Ink(0x56613A)},
                                               {fan, Ink(0x8FD0FF), Ink(0x2F5A8A)},
                                               {pendant, Ink(0x8FE0B8), Ink(0x5A3F80)}}};

/// A hanging banner of the attribute's colour.
void blessing(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    // Number 6 becomes index 2, the armor; 9 is held at 8 and gives the pendant.
    const Symbol& symbol = kBlessings[static_cast<std::size_t>(std::clamp(subject.number, 4, 8) - 4)];
    p.box(4, 14, w - 8, h - 20, 14)
        .fillKeep(Paint::down(0, h, symbol.ground.lighter(0.12), symbol.ground.darker(0.55)))
        .stroke(kBronze, 5);
    p.box(16, 26, w - 32, h - 44, 8).stroke(kGold.faded(0.5), 2);
    p.box(0, 4, w, 16, 8).fillKeep(Paint::down(4, 20, kWood.lighter(0.3), kWoodDark)).stroke(kInk, 2);
    const double x = w / 2, y = h * 0.36;
    p.circle(x, y, 78).fill(Paint::radial(x, y, 78, {{0, kGold.faded(0.6)}, {1, kGold.faded(0)}}));
    p.circle(x, y, 66).stroke(kGold.faded(0.7), 3);
    showIn(p, symbol, x, y, 116);
}

void levelSeal(Painter& p, const Subject&) {
    const double r = p.width() / 2;
    p.circle(r, r, r - 3)
        .fillKeep(Paint::radial(r, r * 0.7, r * 1.2, {{0, kLacquer.lighter(0.15)}, {1, kLacquerDark}}))
        .stroke(kGold, 4);
}

void mat(Painter& p, Ink ink) {
    const double w = p.width(), h = p.height();
    p.box(5, 5, w - 10, h - 10, 16)
        .fillKeep(Paint::down(0, h, ink.lighter(0.15), ink.darker(0.4)))
        .stroke(kBronze, 4);
}

void trainingPlace(Painter& p, const Subject& subject) {
    constexpr std::array<Ink, 3> kModes{kJadeDark, kIndigoDark, Ink(0x6A4A1C)};
    // Numbers below 1 take the jade mat and those above 3 the brown one.
    mat(p, kModes[static_cast<std::size_t>(std::clamp(subject.number, 1, 3) - 1)]);
}

void freePlace(Painter& p, const Subject&) {
    const double x = p.width() / 2, y = p.height() / 2;
    mat(p, kWood);
    p.box(x - 36, y - 8, 72, 16, 5).fill(kGold);
    p.box(x - 8, y - 36, 16, 72, 5).fill(kGold);
}

void lockedPlace(Painter& p, const Subject&) {
    const double x = p.width() / 2, y = p.height() / 2;
    mat(p, kWoodDark);
    // The shackle comes before the body, whose top edge at y - 8 then covers its two ends.
    p.arc(x, y - 8, 20, 180, 360).stroke(kSilver.darker(0.2), 9);
    p.box(x - 30, y - 8, 60, 44, 8)
        .fillKeep(Paint::down(y - 8, y + 36, kBronze, kBronzeDark))
        .stroke(kInk, 3);
    p.circle(x, y + 12, 7).fill(kInk);
}

constexpr std::array<Symbol, 6> kSymbols = {{{coins, Ink(0xF0C860), Ink(0x7A2F26)},
                                             {peach, Ink(0xF08A9A), Ink(0x3F6A4A)},
                                             {jewel, Ink(0x8FD0FF), Ink(0x3A3F70)},
                                             {pouch, Ink(0xC8503A), Ink(0x7A6A3A)},
                                             {bottle, Ink(0x7AC8A0), Ink(0x6A3F5A)},
                                             {scroll, Ink(0xF2E6CD), Ink(0x3F6594)}}};

void reelSymbol(Painter& p, const Subject& subject) {
    // Numbers start at 1 here, so 3 becomes index 2, the jewel.
    const Symbol& symbol = kSymbols[static_cast<std::size_t>(std::clamp(subject.number, 1, 6) - 1)];
    onDisc(p, symbol.ground, symbol.thing, symbol.ink);
}

const Pictures registered = {
    {"image/legion/bless/bless_type*", {230, 500}, blessing},
    {"image/legion/bless/level*", {60, 60}, levelSeal},
    {"image/legion/train/train_item*", {150, 150}, trainingPlace},
    {"image/legion/train/train_add*", {150, 150}, freePlace},
    {"image/legion/train/train_lock*", {150, 150}, lockedPlace},
    {"image/legion/luckycat/symbol_*", {80, 80}, reelSymbol},
};

}  // namespace

}  // namespace art
