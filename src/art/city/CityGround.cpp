/*
 * Paints the surfaces the city rests on: paving, a walled lawn, water and a stone railing, each
 * registered by name and size in the table at the end. Bases are drawn first and details over
 * them, with a little overlap beyond the left and right edges. Patterns repeat across the width,
 * so copies set side by side join without a seam, and chance() varies the stones and waves in the
 * same way each time.
 */
#include "art/Architecture.h"
#include "art/PlaceArt.h"
#include "art/city/CityLight.h"

// What the city stands on: streets, lawns and water.
namespace art {

namespace {

using namespace palette;

/// The main street, paved; its pieces join.
void street(Painter& p) {
    const double w = p.width(), h = p.height();
    const Ink stone(0xDDC69C);
    p.box(-2, 0, w + 4, h)
        .fill(Paint::linear(0, 0, 0, h, {{0, Ink(0xC4A67C)}, {0.2, stone}, {1, Ink(0xC9AC82)}}));
    double y = 4;
    for (int row = 0; y < h; ++row) {
        const double high = 9 + row * 3.2;
        // Has to stay above zero because of the remainder below. It would reach zero in row 16,
        // which starts at y = 532, far below the 150 used here.
        const int stones = 16 - row;  // larger towards the front
        for (int i = 0; i <= stones; ++i) {
            // The last stone takes the seed of the first. In odd rows each is cut in half by an
            // edge, and the two halves must have one shade.
            const int seed = row * 40 + i % stones;
            const double wide = w / stones, x = wide * (i - (row % 2) * 0.5);
            const double shade = chance(seed);
            p.box(x + 1.2, y + 1, wide - 2.4, high - 2, 3)
                .fill(
                    (shade > 0.5 ? Ink(0xFFF2CE) : Ink(0x9A744C)).faded(0.16 + 0.2 * std::abs(shade - 0.5)));
            p.from(x + 3, y + 1.5).line(x + wide - 4, y + 1.5).stroke(Ink(0xFFF8E0, 0.5), 1.1);
            p.from(x, y + 1).line(x, y + high - 1).stroke(Ink(0x7A5838, 0.4), 1.5);
        }
        p.from(-2, y).line(w + 2, y).stroke(Ink(0x7A5838, 0.42), 1.6);
        y += high;
    }
}

/// The upper town stands on a lawn behind a wall of field stones.
void lawn(Painter& p) {
    // At a height of 150 the wall starts at 116. The grass is painted a little further down and
    // then covered by it.
    const double w = p.width(), h = p.height(), wall = h - 34;
    const Ink grass(0x93B45C);
    p.box(-2, 8, w + 4, wall).fill(Paint::down(8, wall, Ink(0xB7C478), grass));
    for (int i = 0; i < 120; ++i) {
        const double x = w * chance(i), y = 12 + (wall - 16) * chance(i + 300);
        if (i % 9 == 0)
            p.circle(x, y, 1.9).fill(i % 2 ? Ink(0xFFF6D0) : Ink(0xF7A0B0));
        else
            for (const double lean : {-2.0, 0.0, 2.0})
                p.from(x, y).line(x + lean, y - 6).stroke(grass.darker(0.3).faded(0.45), 1.3);
    }
    const Ink stone(0xB7A88C);
    p.box(-2, wall, w + 4, 36).fill(Paint::down(wall, h, stone, stone.darker(0.35)));
    for (int row = 0; row < 2; ++row)
        for (int i = 0; i <= 16; ++i) {
            // The second row is shifted by half a stone. Index 16 shares its shade with index 0,
            // since the two meet at the seam.
            const double wide = w / 16, x = wide * (i - row * 0.5), y = wall + 7 + row * 13;
            p.box(x + 1, y, wide - 2, 12, 4.5)
                .fillKeep(Paint::down(y, y + 12, stone.lighter(0.12 + 0.3 * chance(i % 16 + row * 50)),
                                      stone.darker(0.2)))
                .stroke(kSceneryLine.faded(0.55), 1.3);
        }
    p.box(-2, wall - 3, w + 4, 9).fill(Paint::down(wall - 3, wall + 6, Ink(0xEFE3C6), Ink(0xB9A888)));
    p.from(-2, wall - 3).line(w + 2, wall - 3).stroke(kSceneryLine.faded(0.8), 1.8);
    p.from(-2, wall + 6).line(w + 2, wall + 6).stroke(kSceneryLine.faded(0.6), 1.4);
}

void water(Painter& p) {
    const double w = p.width(), h = p.height();
    p.box(-2, 0, w + 4, h)
        .fill(Paint::linear(
            0, 0, 0, h,
            {{0, Ink(0xE9DDB6)}, {0.16, Ink(0x8FC4BE)}, {0.6, Ink(0x4F9AA4)}, {1, Ink(0x2F7286)}}));
    for (int i = 0; i < 64; ++i) {
        // One number sets both the depth and the size: waves further down may be up to 52 long and
        // 2.6 thick, those at the top about 12 and 1.2.
        const double deep = chance(i + 700), y = 6 + (h - 10) * deep, x = w * chance(i),
                     wide = 12 + 40 * deep * chance(i + 90);
        // A wave from 490 to 520 in a width of 500 has a copy from -10 to 20, which supplies the
        // missing end.
        for (const double turn : {0.0, -w, w})  // what leaves on one side comes in on the other
            p.from(x + turn, y)
                .curve(x + turn + wide * 0.3, y - 2.4, x + turn + wide * 0.7, y - 2.4, x + turn + wide, y)
                .stroke(i % 3 ? Ink(0xF4FFF4, 0.4) : Ink(0x1E5468, 0.35), 1.2 + deep * 1.4);
    }
}

void balustrade(Painter& p) {
    const double w = p.width(), h = p.height();
    const Ink stone(0xE6DAC0);
    const auto slab = [&](double y, double high, double light) {
        p.box(-3, y, w + 6, high)
            .fillKeep(Paint::down(y, y + high, stone.lighter(light), stone.darker(0.28)))
            .stroke(kSceneryLine, 2);
    };
    for (int i = 0; i < 4; ++i) {  // carved panels
        const double x = w * (i + 0.5) / 4;
        p.box(x - 26, 24, 52, 26, 3)
            .fillKeep(Paint::down(24, 50, stone.darker(0.12), stone.darker(0.3)))
            .stroke(kSceneryLine, 1.8);
        for (const double side : {-1.0, 1.0})
            p.from(x, 43)
                .curve(x + side * 9, 45, x + side * 17, 40, x + side * 13, 33)
                .curve(x + side * 9, 28, x + side * 4, 35, x + side * 9, 37)
                .stroke(stone.darker(0.55).faded(0.8), 2);
    }
    // The slabs close the gap above and below the panels, which span 24 to 50. They come before
    // the posts, which must cover them.
    slab(14, 10, 0.5);
    slab(50, h, 0.2);
    // Five posts for four panels: the first and last are centred on the edges, so each shows one
    // half and a neighbouring copy adds the other.
    for (int i = 0; i <= 4; ++i) {
        const double x = w * i / 4;
        p.box(x - 7, 12, 14, h, 2)
            .fillKeep(Paint::linear(x - 7, 0, x + 7, 0, {{0, stone.lighter(0.5)}, {1, stone.darker(0.35)}}))
            .stroke(kSceneryLine, 2);
        p.circle(x, 8, 7)
            .fillKeep(Paint::radial(x - 2, 5, 9, {{0, stone.lighter(0.7)}, {1, stone.darker(0.25)}}))
            .stroke(kSceneryLine, 1.8);
    }
}

const Places registered = {
    {"city/street", {500, 150}, street},
    {"city/lawn", {500, 150}, lawn},
    {"city/water", {500, 240}, water},
    {"city/balustrade", {250, 70}, balustrade},
};

}  // namespace

}  // namespace art
