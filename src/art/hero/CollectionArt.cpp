/*
 * Paints small signs for a collection of heroes and the glowing backgrounds of its halls. The
 * table at the end leads from a path pattern to a painter, which may ask its subject for a number
 * or a word to choose a colour. Both backgrounds go through one shared painter of sky and hills,
 * and the temple is then set in front of it.
 */
#include <cmath>

#include "art/Pictures.h"
#include "art/PlaceArt.h"
#include "art/Things.h"

namespace art {

namespace {

using namespace palette;

/// By country; the first is the blank one.
void atlasFrame(Painter& p, const Subject& subject) {
    constexpr std::array<Ink, 5> kCountries{kStone, 0x3F6FB0, 0x3E8E5A, 0xC23F36, 0x8A5BB0};
    // The remainder keeps the index in range without a clamp: 7 gives entry 2, and 5 starts again
    // at the blank one. A negative number turns into a large unsigned one and still lands inside.
    const Ink ink = kCountries[static_cast<std::size_t>(subject.number) % kCountries.size()];
    p.box(2, 2, 106, 106, 8);
    contour(p, metal(0, 110, ink), 2);
    p.box(7, 7, 96, 96, 3).fill(kWoodDark);
}

void thumb(Painter& p, const Subject& subject) {
    const Ink ink = subject.has("given") ? Ink(0xFFC93A) : kSilver;
    p.from(18, 25)
        .curve(26, 19, 27, 12, 28, 5)
        .curve(38, 4, 38, 14, 35, 23)
        .line(48, 23)
        .curve(55, 24, 52, 46, 44, 50)
        .line(18, 50)
        .close();
    contour(p, Paint::down(4, 50, ink.lighter(0.4), ink.darker(0.15)));
    p.box(4, 24, 12, 27, 3);
    contour(p, ink.darker(0.25));
}

void soulFlame(Painter& p, const Subject&) {
    const Ink blue(0x5AB8FF);
    p.circle(75, 82, 68).fill(Paint::radial(75, 82, 68, {{0, blue.faded(0.7)}, {1, blue.faded(0)}}));
    // One outline in three sizes, the largest first so that the smaller ones stay visible. Moving
    // to the foot before scaling lets all three stand on y 128, with tips at about 14, 46 and 82.
    for (const auto& [size, ink] : {std::pair{1.0, Ink(0x4A62D8)}, {0.72, blue}, {0.4, Ink(0xE8FAFF)}}) {
        p.save();
        p.move(75, 128);
        p.scale(size, size);
        p.from(0, 0)
            .curve(-46, 0, -48, -46, -26, -72)
            .curve(-24, -58, -18, -56, -16, -56)
            .curve(-20, -84, -4, -104, 10, -114)
            .curve(6, -84, 40, -70, 38, -36)
            .curve(37, -12, 20, 0, 0, 0)
            .close()
            .fill(ink);
        p.restore();
    }
}

void qualitySeal(Painter& p, const Subject&) {
    p.star(28, 28, 27, 21, 8);
    contour(p, metal(0, 56, kBronze), 2);
    p.write("品", 28, 28, {26, kPaper, kOutline, 2});
}

/// A sky that glows behind a point, over dark hills.
void sanctum(Painter& p, double x, Ink light) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h)
        .fill(Paint::radial(x, h * 0.5, w * 0.62,
                            {{0, light.lighter(0.35)}, {0.35, light.darker(0.35)}, {1, light.darker(0.85)}}));
    // Eighteen rays, 20 degrees apart, close the full circle. Each is turned from upright, since
    // the restore drops the turn before.
    for (int ray = 0; ray < 18; ++ray) {
        p.save();
        p.move(x, h * 0.5);
        p.turn(ray * 20);
        p.polygon({{0, 0}, {-70, -1000}, {70, -1000}}).fill(Ink(0xFFFFFF, 0.04));
        p.restore();
    }
    // Each later ridge lies lower, flatter and darker, and covers the one before: at a height of
    // 720 they swing about 432, 490 and 547.
    for (int ridge = 0; ridge < 3; ++ridge) {
        p.from(0, h);
        for (double at = 0; at <= w; at += 20)
            p.line(at, h * (0.6 + 0.08 * ridge) -
                           (46 - 16 * ridge) * std::sin(at / 130 + ridge * 2) * std::cos(at / 310 + ridge));
        p.line(w, h).close().fill(light.darker(0.58 + 0.11 * ridge));
    }
}

void templeRoom(Painter& p, const Subject& subject) {
    // Glow and temple share this middle, so the light stays behind the building.
    constexpr double kMiddle = 574;
    sanctum(p, kMiddle,
            subject.has("xuanyuan") ? Ink(0xE8A23A)
            : subject.has("chiyou") ? Ink(0x4FB07C)
                                    : Ink(0x9A6AD8));
    putPicture(p, "city/temple", kMiddle, 548, 1.5);
}

void soulSky(Painter& p, const Subject&) { sanctum(p, p.width() / 2, Ink(0x5A7AD8)); }

const Pictures registered = {
    {"image/hero/atlas_frame_*", {110, 110}, atlasFrame},
    {"image/hero/thumb*", {56, 56}, thumb},
    {"image/hero/soul_flame.png", {150, 150}, soulFlame},
    {"image/hero/quality_up_*", {56, 56}, qualitySeal},
    {"image/background/temple_*", {1480, 720}, templeRoom},
    {"image/background/soul_hall.jpg", {1480, 720}, soulSky},
};

}  // namespace

}  // namespace art
