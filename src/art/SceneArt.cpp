/*
 * Paints landscapes, maps, buildings and plates from back to front, so that what comes later
 * covers what came before. Variety comes from subject.choice, where each use has a salt of its
 * own; a salt used twice would tie two features together. A landscape takes its colours from one
 * Hour, which both landscape and paintScenery fetch through hourOf, so the two must get the same
 * answer for one subject. Most measures are shares of the picture's width or height, while strokes
 * and some small shapes have fixed sizes in points.
 */
#include "art/SceneArt.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "art/Palette.h"

namespace art {

namespace {

using namespace palette;

/// Sky above, mist below, the light of the sun or moon, and the ink of the hills.
struct Hour {
    std::uint32_t sky, mist, light, hills;
    bool isNight;
};
// hourOf picks a row by its index, so reordering the rows gives subjects another hour.
constexpr std::array<Hour, 6> kHours{{
    {0x9FB8B5, 0xEFE3C8, 0xF7C98C, 0x3F5A5E, false},  // morning
    {0xC99B6E, 0xF3DDB4, 0xF2704A, 0x5E4340, false},  // evening
    {0x7FA3B8, 0xE6E8DC, 0xFFF3D6, 0x35586B, false},  // noon
    {0x2B3A55, 0x7D8CA0, 0xF4EBCF, 0x1B2638, true},   // night
    {0xA9B48F, 0xEFE6C4, 0xF5D98A, 0x46603F, false},  // spring
    {0x8A7A94, 0xE8D3C4, 0xF0A98A, 0x463A55, false},  // dusk
}};

/// A soft, endless wave out of three sines.
class Ridge {
public:
    // Each phase is a number of hundredths of a radian, up to about one full turn. A ridge uses
    // three salts in a row, which is why hills keeps its layers ten apart.
    Ridge(const Subject& subject, int salt, double width)
        : a_(subject.choice(628, salt) / 100.0),
          b_(subject.choice(628, salt + 1) / 100.0),
          c_(subject.choice(628, salt + 2) / 100.0),
          width_(width) {}
    /// From 0 to 1, steeper than round.
    double at(double x) const {
        // One turn over the whole width; the factors below then set how many waves each sine fits
        // into it.
        const double t = x / width_ * 6.283;
        const double wave =
            std::sin(t * 1.3 + a_) * 0.5 + std::sin(t * 2.9 + b_) * 0.3 + std::sin(t * 6.1 + c_) * 0.16;
        // An absolute sine has a sharp kink at each zero, which gives the outline its rocky
        // notches.
        const double crag =
            std::abs(std::sin(t * 4.3 + c_)) * 0.12 + std::abs(std::sin(t * 11.7 + a_)) * 0.05;
        // The wave stays within 0.96 either way, so the sum runs from about 0.07 to 1.10: a peak
        // can rise a tenth above the nominal height.
        return std::clamp(0.5 + wave * 0.45 + crag, 0.0, 1.2);
    }

private:
    double a_, b_, c_, width_;
};

void hills(Painter& p, const Subject& subject, int layer, double foot, double height, Ink ink, Ink mist) {
    const Ridge ridge(subject, 10 * layer, p.width());
    constexpr double kStep = 5;
    p.from(0, foot);
    // Goes up to one step past the right edge, so the outline also reaches it when the width is no
    // multiple of the step.
    for (double x = 0; x <= p.width() + kStep; x += kStep) p.line(x, foot - height * ridge.at(x));
    p.line(p.width(), foot).close();
    // The colour is gone at the foot, so a layer has no hard lower edge and melts into what lies
    // behind it.
    p.fill(Paint::linear(0, foot - height, 0, foot,
                         {{0, ink}, {0.55, ink.mixed(mist, 0.45)}, {1, mist.faded(0.0)}}));
    // A dark brush line along the ridge, thinner where it falls.
    for (double x = 0; x < p.width(); x += kStep) {
        // As y runs downwards, next < y means that the ridge climbs to the right. Each step is a
        // path of its own because ink and width change from one to the next.
        const double y = foot - height * ridge.at(x), next = foot - height * ridge.at(x + kStep);
        p.from(x, y)
            .line(x + kStep, next)
            .stroke(ink.darker(0.25).faded(next < y ? 0.55 : 0.22), next < y ? 1.8 : 1);
    }
}

// The point is the foot of the trunk, and size is the height up to its tip.
void pine(Painter& p, double x, double y, double size, Ink ink) {
    p.from(x, y)
        .curve(x - size * 0.05, y - size * 0.4, x + size * 0.08, y - size * 0.7, x + size * 0.02, y - size)
        .stroke(ink, size * 0.05);
    for (int crown = 0; crown < 4; ++crown) {
        // From the lowest crown to the top, the heights are 0.45, 0.62, 0.79 and 0.96 of the size
        // and the half widths 0.36, 0.30, 0.24 and 0.18, shifted right and left in turn.
        const double cy = y - size * (0.45 + 0.17 * crown), wide = size * (0.36 - 0.06 * crown),
                     side = crown % 2 == 0 ? 1 : -1;
        p.ellipse(x + side * wide * 0.35, cy, wide, size * 0.075).fill(ink.faded(0.92));
    }
}

void birds(Painter& p, const Subject& subject, Ink ink) {
    const double x = p.width() * (0.2 + subject.choice(30, 91) / 100.0), y = p.height() * 0.2;
    for (int bird = 0; bird < 5; ++bird) {
        // Uneven gaps and three heights keep the flock from looking like a row; the wings shrink
        // from 8 to 5.2 points.
        const double bx = x + bird * 26 + (bird % 2) * 8, by = y + (bird % 3) * 13, wing = 8 - bird * 0.7;
        p.from(bx - wing, by - wing * 0.5)
            .curve(bx - wing * 0.4, by - wing * 0.7, bx - 1, by - 1, bx, by)
            .curve(bx + 1, by - 1, bx + wing * 0.4, by - wing * 0.7, bx + wing, by - wing * 0.5)
            .stroke(ink.faded(0.7), 1.6);
    }
}

const Hour& hourOf(const Subject& subject) {
    return kHours[static_cast<std::size_t>(subject.choice(kHours.size(), 5))];
}

void sky(Painter& p, const Subject& subject, const Hour& hour) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h).fill(Paint::down(0, h, Ink(hour.sky), Ink(hour.mist)));
    // Between a screen's title and its money: what peeps through a gap between panels looks like a bar.
    const double x = w * (0.33 + subject.choice(8, 90) / 100.0), y = h * 0.058, radius = h * 0.05;
    // The glow is seven times as wide as the disc and ends at no cover, so it shows no rim. In a
    // picture 1000 high the disc has a radius of 50 and the glow one of 350.
    p.circle(x, y, radius * 7)
        .fill(Paint::radial(x, y, radius * 7, {{0, Ink(hour.light, 0.55)}, {1, Ink(hour.light, 0)}}));
    p.circle(x, y, radius).fill(Ink(hour.light, 0.95));
    if (hour.isNight)
        for (int i = 0; i < 50; ++i)
            p.circle(subject.choice(static_cast<int>(w), 200 + i),
                     subject.choice(static_cast<int>(h * 0.45), 300 + i),
                     0.6 + subject.choice(10, 400 + i) / 9.0)
                .fill(Ink(1, 1, 1, 0.6));
}

void clouds(Painter& p, const Subject& subject, Ink mist, double y) {
    for (int i = 0; i < 5; ++i) {
        const double x = subject.choice(static_cast<int>(p.width()), 500 + i),
                     wide = p.width() * (0.12 + subject.choice(12, 520 + i) / 100.0);
        // Three overlapping puffs make a cloud: offset along it as a share of its width, offset
        // down in points, and relative size.
        for (const auto& [dx, dy, part] : {std::array{-0.4, 0.0, 0.7}, {0.0, -8.0, 1.0}, {0.45, 4.0, 0.8}}) {
            p.save();
            // The salt depends on the cloud alone, so its three puffs drop by the same amount and
            // stay together.
            p.move(x + dx * wide, y + dy + subject.choice(60, 540 + i));
            // Stretches a unit circle and its gradient alike into a flat ellipse. It has to follow
            // the move, or the offsets would be stretched too.
            p.scale(wide * part, 15 * part + 4);
            p.circle(0, 0, 1).fill(Paint::radial(0, 0, 1, {{0, mist.faded(0.55)}, {1, mist.faded(0)}}));
            p.restore();
        }
    }
}

/// A roof with swung eaves over a row of pillars.
void pavilion(Painter& p, double x, double ground, double size, Ink wall, Ink roof, int floors) {
    // The base of the floor being painted; it climbs by 0.3 of the size for the walls and 0.2 for
    // the roof, so two floors are as high as size.
    double y = ground;
    for (int floor = 0; floor < floors; ++floor) {
        // Each floor is a fifth of the size narrower than the one below; a sixth would have no
        // width left.
        const double wide = size * (1 - 0.2 * floor), high = size * 0.3;
        p.box(x - wide * 0.36, y - high, wide * 0.72, high)
            .fillKeep(Paint::down(y - high, y, wall.lighter(0.12), wall.darker(0.25)))
            .stroke(kInk, size * 0.018);
        for (int pillar = 0; pillar < 5; ++pillar)
            p.box(x - wide * 0.34 + pillar * wide * 0.16, y - high, wide * 0.04, high)
                .fill(kLacquer.darker(0.15));
        y -= high;
        // The outline runs from the raised left tip under the eaves to the right tip, up to the
        // ridge and back down on the left. It is one path over several statements, so nothing may
        // fill or stroke before the close.
        p.from(x - wide * 0.62, y - size * 0.05)
            .curve(x - wide * 0.5, y + size * 0.03, x - wide * 0.45, y + size * 0.02, x - wide * 0.4,
                   y + size * 0.02)
            .line(x + wide * 0.4, y + size * 0.02);
        p.curve(x + wide * 0.45, y + size * 0.02, x + wide * 0.5, y + size * 0.03, x + wide * 0.62,
                y - size * 0.05)
            .curve(x + wide * 0.42, y - size * 0.06, x + wide * 0.3, y - size * 0.14, x + wide * 0.22,
                   y - size * 0.22);
        p.line(x - wide * 0.22, y - size * 0.22)
            .curve(x - wide * 0.3, y - size * 0.14, x - wide * 0.42, y - size * 0.06, x - wide * 0.62,
                   y - size * 0.05)
            .close();
        p.fillKeep(Paint::down(y - size * 0.22, y, roof.lighter(0.25), roof.darker(0.2)))
            .stroke(kInk, size * 0.018);
        p.from(x - wide * 0.6, y - size * 0.045)
            .curve(x - wide * 0.45, y + size * 0.005, x + wide * 0.45, y + size * 0.005, x + wide * 0.6,
                   y - size * 0.045)
            .stroke(kGold, size * 0.014);
        // The ridge lies at 0.22, a little above this, so the walls of the next floor cover it and
        // leave no gap.
        y -= size * 0.2;
    }
    p.circle(x, y - size * 0.04, size * 0.035).fillKeep(kGold).stroke(kInk, size * 0.012);
}

void paintScenery(Painter& p, const Subject& subject, double ground) {
    const double h = p.height();
    const Hour& hour = hourOf(subject);
    const Ink hillInk(hour.hills), mist(hour.mist);
    sky(p, subject, hour);
    constexpr int kLayers = 4;
    for (int layer = 0; layer < kLayers; ++layer) {
        // From 0 for the farthest layer to 1 for the nearest. On that way the foot sinks from 0.72
        // of the ground to all of it, the height shrinks from 0.34 to 0.25 of the picture, and the
        // share of mist falls from 0.72 to 0.10.
        const double near = layer / (kLayers - 1.0);
        hills(p, subject, layer + 1, ground * (0.72 + 0.28 * near), h * (0.34 - 0.09 * near),
              hillInk.mixed(mist, 0.72 - 0.62 * near), mist);
        // Painted after its own hills and before the next ones, so the mist hangs between the
        // layers.
        clouds(p, subject, mist, ground * (0.56 + 0.26 * near));
    }
    birds(p, subject, hillInk);
}

}  // namespace

void landscape(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const Hour& hour = hourOf(subject);
    const Ink ink(hour.hills), mist(hour.mist);
    paintScenery(p, subject, h);
    // A lake in front with the far shore in it, a pavilion and pines on the near bank.
    p.box(0, h * 0.82, w, h * 0.18)
        .fill(Paint::down(h * 0.82, h, mist.faded(0.75), Ink(hour.sky).faded(0.9)));
    for (int wave = 0; wave < 16; ++wave) {
        const double x = subject.choice(static_cast<int>(w), 700 + wave),
                     y = h * (0.84 + subject.choice(14, 720 + wave) / 100.0);
        p.from(x, y).line(x + 60 + wave * 6, y).stroke(Ink(1, 1, 1, 0.35), 1.4);
    }
    const bool isLeft = subject.choice(2, 60) == 0;
    // Everything on the bank is measured from its edge inwards, which mirrors it with one formula:
    // at a width of 1000 the pavilion stands at 75 or at 925.
    const double bank = isLeft ? 0 : w, side = isLeft ? 1 : -1;
    p.from(bank, h * 0.84)
        .curve(bank + side * w * 0.12, h * 0.82, bank + side * w * 0.2, h * 0.9, bank + side * w * 0.34, h)
        .line(bank, h)
        .close();
    p.fill(Paint::down(h * 0.82, h, ink.darker(0.15), ink.darker(0.5)));
    pavilion(p, bank + side * w * 0.075, h * 0.865, h * 0.16, Ink(0xC9A777), ink.darker(0.2), 2);
    // A pine farther from the edge stands lower and is taller, and so looks nearer.
    for (const double x : {0.02, 0.135, 0.165})
        pine(p, bank + side * w * x, h * (0.88 + x * 0.3), h * (0.2 + x * 0.3), ink.darker(0.45));
}

void worldMap(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h)
        .fill(Paint::radial(w / 2, h / 2, w * 0.62,
                            {{0, kPaper}, {0.7, kPaperDark.lighter(0.2)}, {1, kPaperDark.darker(0.2)}}));
    const Ink sepia(0x7A5A38), water(0x7FA9A8);
    for (int river = 0; river < 3; ++river) {
        double y = h * (0.2 + 0.3 * river);
        p.from(0, y);
        for (int bend = 0; bend < 5; ++bend) {
            // Each river keeps to a band of its own, 0.12 to about 0.33 of the height for the
            // first and 0.3 further down for each next, so their courses do not cross.
            const double x = w * (bend + 1) / 5,
                         next = h * (0.12 + 0.3 * river + subject.choice(22, river * 10 + bend) / 100.0);
            // Both control points share the height of their end, so each bend starts and ends
            // level and joins the next without a corner.
            p.curve(x - w * 0.13, y, x - w * 0.07, next, x, next);
            y = next;
        }
        // The same course twice: the wide dark stroke stays visible as banks on both sides of the
        // narrower light one.
        p.strokeKeep(water.darker(0.25).faded(0.6), 17).stroke(water.lighter(0.2), 12);
    }
    for (int hill = 0; hill < 60; ++hill) {
        const double x = subject.choice(static_cast<int>(w), 100 + hill),
                     y = subject.choice(static_cast<int>(h), 200 + hill),
                     size = 16 + subject.choice(22, 300 + hill);
        if (hill % 4 == 0) {
            for (int tree = 0; tree < 3; ++tree)
                p.circle(x + tree * 11, y + (tree % 2) * 7, 7)
                    .fillKeep(Ink(0x8FA069).faded(0.8))
                    .stroke(sepia.faded(0.7), 1.3);
            continue;
        }
        p.from(x - size, y)
            .curve(x - size * 0.5, y - size * 0.7, x - size * 0.2, y - size * 1.1, x, y - size * 1.1)
            .curve(x + size * 0.3, y - size * 1.05, x + size * 0.6, y - size * 0.4, x + size, y);
        // The path is left open, so the fill closes it along the ground but the stroke draws no
        // line there.
        p.fillKeep(Paint::linear(x - size, y, x + size, y, {{0, kPaper.faded(0.9)}, {1, sepia.faded(0.35)}}))
            .stroke(sepia.faded(0.75), 1.8);
    }
    p.box(14, 14, w - 28, h - 28).stroke(sepia, 4);
    p.box(24, 24, w - 48, h - 48).stroke(sepia.faded(0.7), 1.5);
}

void building(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height(), size = std::min(w, h * 1.1) * 0.78;
    // The first word that fits decides; only without one does the subject's own hue colour the
    // roof.
    const Ink roof = subject.has("red")                              ? kLacquer
                     : subject.has("blue")                           ? kIndigo
                     : subject.has("neutral") || subject.has("gray") ? kStone
                                                                     : subject.hue().darker(0.1);
    p.save();
    // The shadow is a unit circle flattened by the scale; restoring afterwards keeps the house
    // itself undistorted.
    p.move(w / 2, h * 0.9);
    p.scale(w * 0.48, h * 0.09);
    p.circle(0, 0, 1).fill(Paint::radial(0, 0, 1, {{0, kInk.faded(0.5)}, {1, kInk.faded(0)}}));
    p.restore();
    const double base = h * 0.9;
    p.box(w / 2 - size * 0.46, base - size * 0.13, size * 0.92, size * 0.13, 3)
        .fillKeep(Paint::down(base - size * 0.13, base, kStone.lighter(0.4), kStone.darker(0.15)))
        .stroke(kInk, size * 0.018);
    // One floor, one more for an odd number and one more for a picture that is not clearly wider
    // than high: an even number at 130 by 200 gives two.
    pavilion(p, w / 2, base - size * 0.13, size * 0.8, Ink(0xE2C79A), roof,
             1 + subject.number % 2 + (h > w * 0.9 ? 1 : 0));
}

void plate(Painter& p, const Subject& subject) {
    const bool isSelected = subject.has("sel");
    const Ink top = isSelected ? Ink(0x9A4632) : Ink(0x5F4B3C),
              bottom = isSelected ? kLacquerDark : Ink(0x483729);
    // The inset of 2 leaves room for the outer half of the border, at most 1.2 points.
    p.box(2, 2, p.width() - 4, p.height() - 4, 8)
        .fillKeep(Paint::down(0, p.height(), top, bottom))
        .stroke(isSelected ? kGold : kBronze.faded(0.7), isSelected ? 2.4 : 1.6);
}

}  // namespace art
