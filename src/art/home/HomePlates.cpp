/*
 * Paints the backgrounds of the home screen and ties each to the picture paths it serves. Sizes
 * derive from the picture's width and height, unlike the feature icons, which have units of their
 * own. Each painter works from the back forward: shadow or glow, then the body, then rims and
 * lines.
 */
#include "art/Pictures.h"
#include "art/Things.h"

// What the home screen's buttons and panels lie on.
namespace art {

namespace {

using namespace palette;

/// The round board behind a feature's picture.
void featurePlate(Painter& p, const Subject&) {
    // The width alone sets the centre and radius, so the picture has to be square. At 90 the
    // radius is 42, and the shadow, 2 lower, ends at 89, still inside.
    const double x = p.width() / 2, radius = x - 3;
    p.circle(x, x + 2, radius).fill(Ink(0x160C08, 0.4));
    p.circle(x, x, radius).fillKeep(metal(0, x * 2, kGold.darker(0.1))).stroke(kOutline, 2.4);
    p.circle(x, x, radius * 0.88)
        .fillKeep(Paint::radial(x, x * 0.7, radius * 1.2,
                                {{0, Ink(0x8A3A30)}, {0.6, Ink(0x5A1E1C)}, {1, Ink(0x2E1012)}}))
        .stroke(kOutline, 2);
}

/// The emblem of the button that leads to battle.
void battleEmblem(Painter& p, const Subject&) {
    const double x = p.width() / 2, y = p.height() / 2, r = x * 0.86;
    p.circle(x, y, x).fill(Paint::radial(
        x, y, x, {{0, Ink(0xFFB040, 0.9)}, {0.75, Ink(0xFF8A20, 0.55)}, {1, Ink(0xFF8A20, 0)}}));
    for (int spike = 0; spike < 16; ++spike) {
        p.save();
        p.move(x, y);
        p.turn(spike * 22.5);
        // Long and short spikes alternate: for a width of 150, r is 64.5 and the tips reach 71 and
        // 65.8, within the half width of 75. Their feet at 0.84 r disappear under the disc of 0.9
        // r painted afterwards.
        p.polygon({{-9, static_cast<float>(-r * 0.84)},
                   {0, static_cast<float>(-r * (spike % 2 ? 1.02 : 1.1))},
                   {9, static_cast<float>(-r * 0.84)}});
        contour(p, metal(-r * 1.1, -r * 0.8, kGold), 2.4);
        p.restore();
    }
    p.circle(x, y, r * 0.9);
    contour(p, metal(y - r, y + r, kGold), 3);
    p.circle(x, y, r * 0.77);
    contour(p, Paint::radial(x, y * 0.75, r, {{0, Ink(0xFF8A4A)}, {0.5, Ink(0xD2342A)}, {1, Ink(0x6E1418)}}),
            3);
    p.circle(x, y, r * 0.7).stroke(kGold.faded(0.7), 1.6);
}

/// Behind the player, at the upper left.
void headPlate(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    // All the strips share this fade over the full width, so they vanish together towards the
    // right, even the last one, which is only 0.8 as wide.
    const auto fading = [&](Ink ink) {
        return Paint::linear(0, 0, w, 0, {{0, ink}, {0.62, ink.faded(0.85)}, {1, ink.faded(0)}});
    };
    p.box(0, 0, w, h * 0.8).fill(fading(Ink(0x2A1512, 0.86)));
    p.box(0, h * 0.8, w, 2.4).fill(fading(kGold));
    p.box(0, h * 0.8 + 4, w * 0.8, 1).fill(fading(kGold.faded(0.5)));
    p.circle(h * 0.5, h * 0.48, h * 0.52)
        .fill(Paint::radial(h * 0.5, h * 0.48, h * 0.52,
                            {{0, Ink(0x2A1512, 0.9)}, {0.85, Ink(0x2A1512, 0.7)}, {1, Ink(0x2A1512, 0)}}));
}

/// Behind the menu, at the lower right.
void menuPlate(Painter& p, const Subject&) {
    const double w = p.width(), h = p.height();
    const auto fading = [&](Ink ink) {
        return Paint::linear(0, 0, w, 0, {{0, ink.faded(0)}, {0.3, ink.faded(0.9)}, {1, ink}});
    };
    // The box is as high as the picture but starts a third of the way down, so its lower part
    // falls outside and no bottom edge shows.
    p.box(0, h * 0.34, w, h).fill(fading(Ink(0x3A1C16, 0.92)));
    p.box(0, h * 0.34, w, h * 0.3).fill(fading(Ink(0x7A3A26, 0.4)));
    p.box(0, h * 0.34 - 2, w, 3).fill(fading(kOutline));
    p.box(0, h * 0.34 + 1, w, 3).fill(fading(kGold));
    p.box(0, h * 0.34 + 7, w, 1.2).fill(fading(kGold.faded(0.45)));
}

const Pictures registered = {
    {"*main/feature/plate*", {90, 90}, featurePlate},
    {"*main/emblem*", {150, 150}, battleEmblem},
    {"*main/headplate*", {430, 124}, headPlate},
    {"*main/menuplate*", {900, 116}, menuPlate},
};

}  // namespace

}  // namespace art
