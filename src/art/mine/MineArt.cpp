/*
 * Paints the ground tiles, places, bubbles and figures of the mine map. Some places borrow a
 * picture of the world map by name and scale it down; the others are built here from outlines and
 * finished with a contour or a stroke. Where several pictures share a shape, a template argument
 * sets the colour or the kind, so that every instance keeps the plain painter signature that the
 * table takes.
 */
#include "art/Pictures.h"
#include "art/PlaceArt.h"
#include "art/Things.h"

// The map of the war for the mines.
namespace art {

namespace {

using namespace palette;

constexpr Ink kLine{0x33241F};

/// The ground on which a point stands.
template <std::uint32_t ink>
void ground(Painter& p, const Subject&) {
    // One diamond path is stroked twice, which is why the first stroke has to keep it. The light
    // line, 3 wide, lies on the dark one, 7 wide, and leaves 2 of dark on either side.
    const double w = p.width(), h = p.height();
    p.from(4, h / 2).line(w / 2, 4).line(w - 4, h / 2).line(w / 2, h - 4).close();
    p.fillKeep(Paint::radial(w / 2, h / 2, w / 2, {{0, Ink(ink).lighter(0.35)}, {1, Ink(ink)}}))
        .strokeKeep(kLine.faded(0.8), 7)
        .stroke(Ink(ink).lighter(0.55), 3);
}

/// A place of the world map, smaller.
void puts(Painter& p, std::string_view place, double scale) {
    // The lower middle is the anchor, 4 above the edge, so places of different heights stand on
    // the same line.
    putPicture(p, place, p.width() / 2, p.height() - 4, scale);
}

void capital(Painter& p, const Subject&) { puts(p, "world/world_5001", 0.76); }
void fort(Painter& p, const Subject&) { puts(p, "world/world_5004", 0.78); }
void market(Painter& p, const Subject&) { puts(p, "world/world_res_gold", 0.86); }

void farm(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    // Only the first pair spells out its type, and the second follows it. The colours arrive as
    // int, hence the cast before they become an Ink. At a width of 136 the fields' middles are 38
    // apart while each is 80 wide, so the second field covers part of the first.
    for (const auto& [x, ink] : {std::pair(0.34, 0xC8B04A), {0.62, 0x8FAE4A}}) {
        p.from(w * x - 40, h * 0.78)
            .line(w * x, h * 0.6)
            .line(w * x + 40, h * 0.78)
            .line(w * x, h * 0.96)
            .close();
        p.fillKeep(Ink(static_cast<std::uint32_t>(ink))).stroke(kLine, 2.2);
        // Five furrows run parallel to the field's upper left edge, each moved 8 across and 3.6
        // down from the one before.
        for (int furrow = -2; furrow <= 2; ++furrow)
            p.from(w * x - 20 + furrow * 8, h * 0.87 + furrow * 3.6)
                .line(w * x + 20 + furrow * 8, h * 0.69 + furrow * 3.6)
                .stroke(kLine.faded(0.4), 1.8);
    }
    putPicture(p, "world/world_res_pill", w * 0.5, h * 0.8, 0.62);
}

void ruin(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.ellipse(w / 2, h * 0.84, w * 0.42, h * 0.13).fill(Ink(0x2A1D1A, 0.4));
    // High sets how far a pillar rises, and its broken top slants: for 0.52 the left corner is at
    // 0.34 of the height, the tip at 0.28 and the right corner at 0.40.
    for (const auto& [x, high] : {std::pair(0.24, 0.3), {0.42, 0.52}, {0.6, 0.24}, {0.76, 0.42}}) {
        p.from(w * x - 11, h * 0.86)
            .line(w * x - 11, h * (0.86 - high))
            .line(w * x, h * (0.8 - high))
            .line(w * x + 11, h * (0.92 - high))
            .line(w * x + 11, h * 0.86)
            .close();
        contour(p, Paint::down(h * 0.3, h * 0.9, Ink(0x8A7A6A), Ink(0x4A3A34)), 2.6);
    }
    // The flames come after the pillars to burn in front of them. A flame's tip is twice its size
    // above the foot, 44 for the larger one.
    for (const auto& [x, size] : {std::pair(0.34, 22.0), {0.66, 17.0}}) {
        p.from(w * x - size * 0.6, h * 0.84)
            .curve(w * x - size, h * 0.6, w * x, h * 0.66, w * x, h * 0.84 - size * 2)
            .curve(w * x + size * 0.4, h * 0.66, w * x + size, h * 0.62, w * x + size * 0.6, h * 0.84)
            .close();
        contour(p, Paint::down(h * 0.4, h * 0.86, Ink(0xFFD84A), Ink(0xE8502A)), 2);
    }
}

void altar(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    // Each step is narrower by 0.1 of the width on both sides and 0.13 of the height further up.
    // As a step is 0.15 high, it overlaps the one below and hides its top edge.
    for (int step = 0; step < 3; ++step) {
        const double half = w * (0.42 - 0.1 * step), top = h * (0.8 - 0.13 * step);
        p.box(w / 2 - half, top, 2 * half, h * 0.15, 3);
        contour(p, Paint::down(top, top + h * 0.15, Ink(0xD8D0C0), Ink(0x8C857B)), 2.4);
    }
    p.star(w / 2, h * 0.3, w * 0.2, w * 0.09, 5);
    contour(p, Paint::radial(w / 2, h * 0.3, w * 0.2, {{0, Ink(0xFFF8C0)}, {1, Ink(0xF0B030)}}), 2.4);
}

template <char kind>
void bubble(Painter& p, const Subject&) {
    putPicture(p, "world/harvest", p.width() / 2, p.height(), 1);
    // Any kind other than 'g' and 'f' takes the last colour and letter, so a new kind needs its
    // own branch in both choices.
    const Ink ink = kind == 'g' ? Ink(0xFFCB3A) : kind == 'f' ? Ink(0xD8A850) : Ink(0x6BBF4A);
    roundCoin(p, p.width() / 2, 34, 20, ink, kind == 'g' ? "金" : kind == 'f' ? "粮" : "体");
}

void holder(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.from(2, h - 2).curve(3, h * 0.4, w - 3, h * 0.4, w - 2, h - 2).close();
    contour(p, kLacquer, 2);
    // The head follows the body so that it covers the top of the shoulders.
    p.circle(w / 2, h * 0.3, w * 0.28);
    contour(p, Ink(0xFBDCB8), 2);
}

void nobody(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    p.circle(w / 2, h / 2, w * 0.46).fillKeep(Ink(0x2A1D1A, 0.35)).stroke(kGold.faded(0.6), 3);
    // Head and shoulders are translucent and must not touch, or the overlap would show. At 110 the
    // head ends near 58 and the shoulders begin near 63.
    p.circle(w / 2, h * 0.38, w * 0.15).fill(kGold.faded(0.45));
    p.from(w * 0.24, h * 0.78).curve(w * 0.26, h * 0.5, w * 0.74, h * 0.5, w * 0.76, h * 0.78).close();
    p.fill(kGold.faded(0.45));
}

const Pictures registered = {
    {"image/minecrossserver/*mine_graybg*", {184, 104}, ground<0x9A8C78>},
    {"image/minecrossserver/*mine_lightbg*", {184, 104}, ground<0xD8A83E>},
    {"image/minecrossserver/*mine_redbg*", {184, 104}, ground<0xB8483A>},
    {"image/minecrossserver/*mine_buff_graybg*", {124, 70}, ground<0x8C857B>},
    {"image/minecrossserver/*mine_buff_lightbg*", {124, 70}, ground<0x5AA0D8>},
    {"image/minecrossserver/*mine_icon_centercity*", {170, 140}, capital},
    {"image/minecrossserver/*mine_icon_city*", {136, 124}, fort},
    {"image/minecrossserver/*mine_icon_jinbi*", {130, 112}, market},
    {"image/minecrossserver/*mine_icon_nongtian*", {136, 112}, farm},
    {"image/minecrossserver/*mine_icon_feixu*", {130, 112}, ruin},
    {"image/minecrossserver/*mine_icon_jitan*", {90, 90}, altar},
    {"image/minecrossserver/*minecross_pop1*", {76, 84}, bubble<'g'>},
    {"image/minecrossserver/*minecross_pop2*", {76, 84}, bubble<'f'>},
    {"image/minecrossserver/*minecross_pop3*", {76, 84}, bubble<'t'>},
    {"image/minecrossserver/holder*", {40, 48}, holder},
    {"image/minecrossserver/empty*", {110, 110}, nobody},
};

}  // namespace

}  // namespace art
