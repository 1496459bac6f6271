
/*
 * Paints the login background, the lettering of the title and an eye icon. The background is built
 * from back to front: sky, clouds, three mountain ranges, wall, towers, terrace and banners, with
 * later layers hiding the lower edges of earlier ones. The scene painter works out the horizon and
 * the ground line as fractions of the height and hands them down, so moving a layer means checking
 * its overlap with its neighbours. Clouds and peaks draw their scatter from the subject.
 */
#include <cmath>

#include "art/Architecture.h"
#include "art/Pictures.h"

// What the player sees first.
namespace art {

namespace {

using namespace palette;

// The last two also colour the feet of the mountains, so that the ranges melt into the same haze
// as the sky.
constexpr Ink kNight{0x2A2440};
constexpr Ink kEmber{0xD9583A};
constexpr Ink kDawn{0xFBC56D};
constexpr Ink kHaze{0xF7D9A0};

// The gradient ends at the horizon but the box goes 60 further, which leaves no bare strip between
// the mountains and the top of the wall.
void dawnSky(Painter& p, double horizon) {
    const double w = p.width();
    p.box(0, 0, w, horizon + 60)
        .fill(Paint::linear(0, 0, 0, horizon,
                            {{0, kNight}, {0.34, Ink(0x6A3A5A)}, {0.62, kEmber}, {0.86, kDawn}, {1, kHaze}}));
    // At a height of 720 the horizon is 475, the sun's centre about 352 and its radius 114, so its
    // lower edge lies just above the horizon.
    const double x = w * 0.5, y = horizon * 0.74, radius = horizon * 0.24;
    p.circle(x, y, radius * 3.4)
        .fill(Paint::radial(x, y, radius * 3.4,
                            {{0, Ink(0xFFF0B8, 0.75)}, {0.4, Ink(0xFFB35A, 0.3)}, {1, Ink(0xFFB35A, 0)}}));
    p.circle(x, y, radius).fill(Paint::down(y - radius, y + radius, Ink(0xFFF9DC), Ink(0xFFD27A)));
}

/// Long clouds that the sun lights from below.
void litClouds(Painter& p, const Subject& subject, double horizon) {
    for (int i = 0; i < 26; ++i) {
        // A larger height means lower in the sky, because y grows downwards, and also a thinner
        // cloud through 1.2 - height. The second arguments start 40 apart while i stops at 25, so
        // no two draws among the clouds use the same one.
        const double height = subject.choice(100, 40 + i) / 100.0, x = subject.choice(1480, 80 + i),
                     y = horizon * (0.08 + 0.74 * height), wide = 90 + subject.choice(240, 120 + i),
                     thick = 5 + subject.choice(12, 160 + i) * (1.2 - height);
        p.save();
        p.move(x, y);
        // The scale turns a unit circle and its gradient into a flat ellipse. The later move is
        // therefore in cloud units: 0.45 shifts the warm light by almost half the thickness, down
        // to the belly.
        p.scale(wide, thick);
        p.circle(0, 0, 1).fill(Paint::radial(0, 0, 1, {{0, Ink(0x4A2C4C, 0.5)}, {1, Ink(0x4A2C4C, 0)}}));
        p.move(0.1, 0.45);
        p.circle(0, 0, 0.8).fill(Paint::radial(0, 0, 0.8, {{0, Ink(0xFFC98A, 0.55)}, {1, Ink(0xFFC98A, 0)}}));
        p.restore();
    }
}

/// A range of steep peaks, sharp on top and lost in the haze at its foot.
void peaks(Painter& p, const Subject& subject, int range, double foot, double height, Ink ink) {
    constexpr int kPeaks = 9;
    // Nine peaks start one step left of the picture and end one step right of it. At a width of
    // 1480 a step is about 211, and the cut ends of the range stay out of sight.
    const double step = p.width() / (kPeaks - 2.0);
    p.from(-step, foot);
    double x = -step;
    // For i = 4 the peak's middle is the picture's middle, so away is 0 and only a quarter of the
    // height counts before the scatter. Away grows to 1 at the edges and a little beyond 1 for the
    // peaks outside them.
    for (int i = 0; i < kPeaks; ++i) {
        // The middle stays low: there the sun rises.
        const double away = std::abs(x + step / 2 - p.width() / 2) / (p.width() / 2),
                     top = foot -
                           height * (0.25 + 0.75 * away) * (0.7 + subject.choice(40, range * 20 + i) / 100.0);
        // Climbs to the summit at 0.47 of the step. The next curve leaves it in another direction,
        // which keeps the top sharp, and ends in the valley where the following peak begins.
        p.curve(x + step * 0.3, foot - height * 0.12, x + step * 0.36, top + height * 0.1, x + step * 0.47,
                top);
        p.curve(x + step * 0.56, top + height * 0.02, x + step * 0.66, foot - height * 0.2, x + step,
                foot - height * 0.08);
        x += step;
    }
    p.line(p.width() + step, foot).close();
    p.fill(Paint::linear(0, foot - height, 0, foot,
                         {{0, ink}, {0.6, ink.mixed(kDawn, 0.4)}, {1, kHaze.faded(0.2)}}));
}

const HouseLook kTowerLook{Ink(0x3A2C40), Ink(0x8A5A48), Ink(0x7A2A28), Ink(0xE0A050), Ink(0x1E1420)};

// Each floor returns the height on which the next one stands, so foot moves upwards through the
// loop and ends where the finial belongs. The width factor shrinks from 0.5 to 0.4 and 0.3.
void gateTower(Painter& p, double x, double foot, double size, int floors) {
    for (int floor = 0; floor < floors; ++floor)
        foot = floorWithRoof(p, x, foot, size * (0.5 - 0.1 * floor), size * 0.24, "wwdww", kTowerLook,
                             size * 0.22);
    finial(p, x, foot, size * 0.1);
}

/// Its battlements run across the whole picture.
void fortressWall(Painter& p, double top, double foot) {
    const double w = p.width();
    constexpr double kTooth = 26;
    const Paint stone = Paint::down(top, foot, Ink(0x6A4A50), Ink(0x33232E));
    // Teeth 26 wide repeat every 44.2. They reach 7.8 below the wall's top and share the first
    // colour of its gradient, so no seam shows.
    for (double x = 0; x < w; x += kTooth * 1.7) p.box(x, top - kTooth * 0.7, kTooth, kTooth);
    p.fill(Ink(0x6A4A50));
    p.box(0, top, w, foot - top).fill(stone);
    p.from(0, top + 2).line(w, top + 2).stroke(Ink(0xE09A6A, 0.6), 3);
    // Upright joints sit 58 apart, and every other row is shifted by 29, half a stone.
    for (int row = 0; row * 20 < foot - top; ++row)
        for (double x = row % 2 ? 0 : 29; x < w; x += 58)
            p.from(x, top + row * 20.0).line(x, top + row * 20.0 + 20).stroke(Ink(0x1E1420, 0.3), 1.5);
    for (double y = top + 20; y < foot; y += 20) p.from(0, y).line(w, y).stroke(Ink(0x1E1420, 0.3), 1.5);
}

void banner(Painter& p, double x, double foot, double high, Ink cloth, std::string_view letter) {
    p.from(x, foot).line(x, foot - high).stroke(Ink(0x1E1420), 5);
    p.circle(x, foot - high, 5).fill(kGold);
    // The cloth is measured from the pole: a pole 360 high carries a cloth 108 wide and about 187
    // long.
    const double top = foot - high + 10, wide = high * 0.3, long_ = high * 0.52;
    p.from(x + 3, top)
        .curve(x + wide * 0.4, top - 8, x + wide * 0.7, top + 10, x + wide, top + 2)
        .curve(x + wide * 0.92, top + long_ * 0.4, x + wide * 1.06, top + long_ * 0.7, x + wide * 0.94,
               top + long_)
        .line(x + wide * 0.5, top + long_ * 0.86)
        .line(x + 3, top + long_ * 1.02)
        .close();
    p.fillKeep(Paint::linear(x, 0, x + wide, 0,
                             {{0, cloth.darker(0.2)}, {0.5, cloth.lighter(0.12)}, {1, cloth.darker(0.25)}}))
        .stroke(kGold.darker(0.2), 2.5);
    p.write(letter, x + wide * 0.5, top + long_ * 0.42,
            {wide * 0.56, Ink(0xFFF0C8), Ink(0x2A1410), 3, true, 0});
}

/// Flagstones that catch the morning light.
void terrace(Painter& p, double top) {
    const double w = p.width(), h = p.height();
    p.box(0, top, w, h - top).fill(Paint::down(top, h, Ink(0xA8745A), Ink(0x3E2A34)));
    const double x = w / 2, y = top;
    // Joints 70 apart at the far edge spread to 210 at the near one, which gives the floor its
    // depth.
    for (int ray = -14; ray <= 14; ++ray)
        p.from(x + ray * 70, y).line(x + ray * 210, h).stroke(Ink(0x2A1A22, 0.35), 2);
    double step = 12;
    // The row moves before the step grows, so the gaps are 12, 18, 27 and so on, wider towards the
    // viewer.
    for (double row = top + 8; row < h; row += step, step *= 1.5)
        p.from(0, row).line(w, row).stroke(Ink(0x2A1A22, 0.35), 2);
    // Laid over the joints, so the light softens them too.
    p.box(0, top, w, h - top)
        .fill(Paint::radial(x, top, w * 0.42, {{0, Ink(0xFFD890, 0.55)}, {1, Ink(0xFFD890, 0)}}));
    p.from(0, top).line(w, top).stroke(Ink(0xFFD9A0, 0.8), 3);
}

}  // namespace

/// A frontier fortress at daybreak: open sky above, a terrace in front where figures can stand.
static void loginScene(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height(), horizon = h * 0.66, ground = h * 0.8;
    dawnSky(p, horizon);
    litClouds(p, subject, horizon);
    // Nearer ranges stand lower, are less high and darker; the range number gives each its own
    // scatter.
    peaks(p, subject, 1, horizon, h * 0.4, Ink(0x8A4A5A));
    peaks(p, subject, 2, horizon + 20, h * 0.3, Ink(0x5A3450));
    peaks(p, subject, 3, horizon + 50, h * 0.19, Ink(0x3A2440));
    // The wall goes 4 below the ground line, where the terrace then covers it. The towers start 4
    // below the wall's top for the same reason.
    fortressWall(p, horizon + 26, ground + 4);
    for (const double side : {-1.0, 1.0}) {
        gateTower(p, w / 2 + side * w * 0.39, horizon + 30, h * 0.3, 3);
        gateTower(p, w / 2 + side * w * 0.22, horizon + 30, h * 0.16, 2);
    }
    terrace(p, ground);
    // The banners stand on the terrace and must follow it. The outer pair is taller and set lower,
    // so it looks closer.
    banner(p, w * 0.045, ground + 30, h * 0.5, Ink(0x2F5C9A), "魏");
    banner(p, w * 0.3, ground + 6, h * 0.34, Ink(0x2E7A50), "蜀");
    banner(p, w * 0.655, ground + 6, h * 0.34, Ink(0xB0322A), "吴");
    banner(p, w * 0.885, ground + 30, h * 0.5, Ink(0x6A4A8A), "群");
}

/// The game's name, written with a broad brush and sealed.
static void gameTitle(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    // A stroke of ink behind the letters, ragged where the brush runs dry.
    for (int hair = 0; hair < 46; ++hair) {
        // Dry swings between 0 and 1 from hair to hair and makes the ends uneven, while bow widens
        // the middle of the stroke. Hairs lie about 0.014 of the height apart but are 0.022 thick,
        // so they overlap into one mass.
        const double t = hair / 45.0, y = h * (0.2 + 0.62 * t), dry = 0.5 + 0.5 * std::sin(hair * 2.4),
                     bow = std::sin(t * 3.14) * 0.06;
        p.from(w * (0.1 - bow + 0.05 * dry), y)
            .curve(w * 0.35, y - h * 0.07, w * 0.65, y + h * 0.05, w * (0.82 + bow + 0.09 * dry),
                   y - h * 0.03)
            .stroke(Ink(0x1A1216, 0.34 + 0.3 * std::sin(t * 3.14)), h * 0.022);
    }
    const Paint gold =
        Paint::linear(0, -h * 0.36, 0, h * 0.36,
                      {{0, Ink(0xFFFDF0)}, {0.45, Ink(0xFFE08A)}, {0.55, Ink(0xF7B63E)}, {1, Ink(0xC9701C)}});
    const Lettering letters{h * 0.74, gold, Ink(0x3A140E), h * 0.06, true, h * 0.06};
    p.write("三国", w * 0.46, h * 0.47, letters);
    const double x = w * 0.86, y = h * 0.62, side = h * 0.13;
    p.box(x - side, y - side, 2 * side, 2 * side, side * 0.24)
        .fillKeep(Paint::down(y - side, y + side, Ink(0xD8402E), Ink(0x9A1E18)))
        .stroke(Ink(0xFFD9A0), 2);
    p.write("天下", x, y, {side * 0.86, Ink(0xFFF0D8), Ink(0, 0, 0, 0), 0, true, 0}, side * 1.7);
}

/// Beside a password: open while it can be read, else shut.
static void eye(Painter& p, const Subject& subject) {
    const double w = p.width(), x = w / 2, y = w / 2;
    // Only 0 draws the shut lid; every other number falls through to the open eye.
    if (subject.number == 0) {
        p.from(x - w * 0.42, y - w * 0.04);
        p.curve(x - w * 0.2, y + w * 0.3, x + w * 0.2, y + w * 0.3, x + w * 0.42, y - w * 0.04)
            .stroke(kGold, w * 0.07);
        // The lid rises towards its corners, so the outer lashes start higher: 0.112 of the width
        // below the middle instead of 0.19. The factor 1.4 makes them flare outwards.
        for (const double lash : {-0.26, 0.0, 0.26})
            p.from(x + w * lash, y + w * (0.19 - std::abs(lash) * 0.3))
                .line(x + w * lash * 1.4, y + w * (0.35 - std::abs(lash) * 0.4))
                .stroke(kGold, w * 0.07);
        return;
    }
    p.from(x - w * 0.42, y);
    p.curve(x - w * 0.2, y - w * 0.36, x + w * 0.2, y - w * 0.36, x + w * 0.42, y)
        .curve(x + w * 0.2, y + w * 0.36, x - w * 0.2, y + w * 0.36, x - w * 0.42, y)
        .close()
        .stroke(kGold, w * 0.07);
    p.circle(x, y, w * 0.13).fill(kGold);
}

// The clouds are spread over the fixed 1480 of the first row, so a new width there needs the same
// change in litClouds.
static const Pictures registered = {
    {"image/login/login/lg_bg.jpg", {1480, 720}, loginScene},
    {"image/login/login/lg_logo.png", {560, 220}, gameTitle},
    {"image/login/login/lg_eye*", {60, 60}, eye},
};

}  // namespace art
