/*
 * Paints small battle displays in proportion to the canvas, with rims and line widths fixed in
 * points. Each function works alone, layering its shapes from back to front.
 */
#include "engine/art/BattleArt.h"

#include "engine/art/Palette.h"

namespace engine {

using namespace palette;

void hudTrough(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h, h / 2).fill(kInk);
    // The inset leaves a dark rim of 1.4, and the radius shrinks with it to keep the ends round:
    // at height 20 the radii are 10 and 8.6.
    p.box(1.4, 1.4, w - 2.8, h - 2.8, h / 2 - 1.4).fill(Ink(0x4A3A30));
}

void hudFill(Painter& p, const Subject& subject) {
    struct Kind {
        std::string_view word;
        std::uint32_t color;
    };
    constexpr Kind kKinds[] = {{"friend_2", 0xE8A43A}, {"enemy_2", 0xE8A43A}, {"friend", 0x66D84A},
                               {"enemy", 0xF0523A},    {"shield", 0xBFE8FF},  {"", 0xC88AFF}};
    // The first match wins, so "friend_2" and "enemy_2" must stand before the shorter words they
    // contain.
    const auto* kind = std::ranges::find_if(kKinds, [&](const Kind& each) { return subject.has(each.word); });
    const Ink ink(kind->color);
    const double w = p.width(), h = p.height();
    // Inset by 2, it lies within the trough's rim when both have the same size.
    p.box(2, 2, w - 4, h - 4, h / 2 - 2)
        .fill(Paint::linear(0, 2, 0, h - 2, {{0, ink.lighter(0.55)}, {0.45, ink}, {1, ink.darker(0.3)}}));
}

void skillPlate(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    // The outline runs from the middle of the left edge over the top and back along the bottom,
    // and the fill fades to nothing at both ends.
    p.from(0, h * 0.5)
        .curve(w * 0.08, h * 0.02, w * 0.3, h * 0.1, w * 0.5, h * 0.06)
        .curve(w * 0.75, h * 0.02, w * 0.94, h * 0.08, w, h * 0.46)
        .curve(w * 0.93, h * 0.98, w * 0.7, h * 0.9, w * 0.5, h * 0.94)
        .curve(w * 0.26, h * 0.98, w * 0.06, h * 0.92, 0, h * 0.5)
        .close()
        .fill(Paint::linear(0, 0, w, 0,
                            {{0, kLacquerDark.faded(0)},
                             {0.2, kLacquerDark.faded(0.92)},
                             {0.5, kLacquer},
                             {0.8, kLacquerDark.faded(0.92)},
                             {1, kLacquerDark.faded(0)}}));
    for (const double y : {0.12, 0.88})
        p.from(w * 0.1, h * y)
            .line(w * 0.9, h * y)
            .stroke(Paint::linear(0, 0, w, 0, {{0.1, kGold.faded(0)}, {0.5, kGold}, {0.9, kGold.faded(0)}}),
                    1.6);
}

void portraitMask(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h).fill(Ink(0, 0, 0));
    // Only the white part shows the portrait. On 100 by 100 it reaches from 20 to 100 at the top
    // and from 0 to 80 at the bottom.
    p.from(w * 0.2, h * 0.03)
        .line(w, h * 0.03)
        .line(w * 0.8, h * 0.84)
        .line(0, h * 0.84)
        .close()
        .fill(Ink(1, 1, 1));
}

}  // namespace engine
