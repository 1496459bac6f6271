/*
 * Draws three families of pictures, each picked by a name pattern in the table at the end, which
 * also gives the size. The card and the cipher symbol take their motif from the subject's number
 * and wrap round a list of five, while the banner looks the same for every subject. Card and
 * banner place ready-made things through one helper, which keeps its own shifting and scaling from
 * leaking into what is drawn next.
 */
#include <array>

#include "art/Palette.h"
#include "art/Pictures.h"
#include "art/Things.h"

// Scratch cards, the locks of cipher boxes, and the banner of limited-time shops.
namespace art {

namespace {

using namespace palette;

constexpr std::array<std::pair<Thing, Ink>, 5> kSymbols = {{{seal, Ink(0xD84A3A)},
                                                            {jewel, Ink(0x8FD0FF)},
                                                            {peach, Ink(0xF08A9A)},
                                                            {feather, Ink(0x8FE0B8)},
                                                            {coins, Ink(0xF0CC78)}}};

// A thing is drawn about the origin in units of which 100 make up `size`, so a size of 50 halves
// it.
void showThing(Painter& p, Thing thing, Ink ink, double x, double y, double size) {
    p.save();
    p.move(x, y);
    p.scale(size / 100, size / 100);
    thing(p, ink);
    p.restore();
}

/// Symbol 0 is the cover that is scratched off.
void card(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const bool isCovered = subject.number == 0;
    const Paint ground =
        isCovered ? Paint::linear(0, 0, w, h, {{0, kSilver}, {0.5, kStone.lighter(0.45)}, {1, kStone}})
                  : Paint::radial(w / 2, h / 2, w * 0.7, {{0, kPaper}, {1, kPaperDark}});
    p.box(3, 3, w - 6, h - 6, 12).fillKeep(ground).stroke(kBronze, 4);
    if (isCovered) return p.write("刮", w / 2, h / 2, {w * 0.4, kStone.darker(0.25)});
    // Symbol 1 is the first entry, and symbol 6 wraps round to it again.
    const auto& [thing, ink] = kSymbols[static_cast<std::size_t>(subject.number - 1) % kSymbols.size()];
    showThing(p, thing, ink, w / 2, h / 2, w * 0.74);
}

/// A number on a wheel of bronze, between its neighbours: alone, the one's stroke could be anything.
void cipherSymbol(Painter& p, const Subject& subject) {
    constexpr std::array kNumbers = {"一", "二", "三", "四", "五"};
    const double w = p.width(), h = p.height();
    p.box(3, 3, w - 6, h - 6, 14)
        .fillKeep(Paint::linear(0, 0, 0, h, {{0, kBronzeDark}, {0.5, kGold}, {1, kBronzeDark}}))
        .stroke(kInk, 3);
    p.save();
    p.box(5, 5, w - 10, h - 10, 12).clip();
    const auto write = [&](int number, double y, double size, double strength) {
        const Ink ink = kWoodDark.faded(strength);
        p.write(kNumbers[static_cast<std::size_t>(number - 1) % kNumbers.size()], w / 2, h * y,
                {.size = h * size,
                 .fill = ink,
                 .edge = ink,
                 .edgeWidth = strength < 1 ? 0 : h * 0.025,
                 .serif = strength == 1});
    };
    // Zero and negative numbers count as 1, so the subtraction in `write` never goes below zero.
    const int number = std::max(subject.number, 1);
    // The upper neighbour is reached by going forward by four instead of back by one. For number 1
    // that is 5, so 五 stands above 一 and 二 below it; for 5 the lower neighbour is 6, which wraps
    // to 一.
    write(number + static_cast<int>(kNumbers.size()) - 1, 0.13, 0.22, 0.6);
    write(number, 0.5, 0.48, 1);
    write(number + 1, 0.87, 0.22, 0.6);
    for (const double y : {0.25, 0.75}) p.from(8, h * y).line(w - 8, h * y).stroke(kBronzeDark, 2);
    p.restore();
}

/// Lanterns over a street of stalls.
void banner(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h, 12).clip();
    p.box(0, 0, w, h).fill(Paint::down(0, h, kLacquerDark.darker(0.3), kLacquer));
    // Starting half a step in gives twelve lanterns with equal margins at both ends.
    for (double x = w / 24; x < w; x += w / 12) {
        p.from(x, 0).line(x, h * 0.2).stroke(kGold, 2);
        p.ellipse(x, h * 0.34, w / 52, h * 0.15)
            .fillKeep(Paint::radial(x, h * 0.34, w / 40, {{0, Ink(0xFFE9A0)}, {1, Ink(0xE8642C)}}))
            .stroke(kGold, 2);
    }
    const std::array<Thing, 6> wares = {coins, jewel, scroll, bottle, pouch, closedChest};
    for (std::size_t place = 0; place < wares.size(); ++place)
        showThing(p, wares[place], kGold, w * (0.1 + 0.16 * static_cast<double>(place)), h * 0.74, h * 0.42);
}

const Pictures registered = {
    {"image/scratch/card_*", {120, 120}, card},
    {"image/cipher/symbol_*", {130, 130}, cipherSymbol},
    {"image/timeshop/*", {1100, 130}, banner},
};

}  // namespace

}  // namespace art
