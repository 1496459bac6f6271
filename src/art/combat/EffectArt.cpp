/*
 * Paints the shapes of light, weapons and props that combat effects are made of. paintEffect takes
 * two names: one picks a shape and its function from kShapes, the other a colour from kHues, which
 * glowOf turns into the pair of inks handed to that function. effectSize reads the same shape
 * table, and the picture should have that size, since many shapes use fixed coordinates. effectHue
 * names the colour by the same rules. The tables are constant and nothing is kept between calls.
 */
#include "art/combat/EffectArt.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <ranges>

#include "art/Palette.h"

namespace art {

namespace {

// body is the effect's hue, and heart the same hue made much lighter, for the parts that shine
// most.
struct Glow {
    Ink heart, body;
};

struct Hue {
    std::string_view name;
    std::uint32_t color;
    /// Whose skills glow so, and the words in the names of other effects that do.
    std::string_view owners, words;
};
// The order matters twice. hueOf takes the first row that fits, so "shouji_02" in the ice row is
// found before the plain "shouji" in the gold one. And rows 1 to 7, fire to gold, are those that
// chance may pick, so moving or inserting a row there changes colours elsewhere.
constexpr Hue kHues[] = {
    {"heal", 0x6BE06A, "lianyaoshi huatuo", "jiaxue cure zhiliao"},
    {"fire", 0xFF7A2A, "zhouyu luxun huangzhong zhurong",
     "huo fire dianran zhuoshao shenbing_4 open_4 open_3"},
    {"ice", 0x6FC3FF, "zhaoyun zhenji caocao", "_bing ice shui shouji_02 blue linghun"},
    {"thunder", 0xA98CFF, "zhugeliang zhangjiao simayi daoshi", "shandian lei juexing shenbing_5 open_5"},
    {"jade", 0x3FE0A0, "guanyu", "shenbing_3 open_2"},
    {"blood", 0xFF4A3A, "zhangfei lvbu dianwei", "hongse baozou bumie die jihuo bosscycle shenbing_1 open_1"},
    {"rose", 0xFF7AB8, "diaochan wuji sunshangxiang", ""},
    {"gold", 0xFFC850, "liubei huangjinlishi", "jin shouji dazhao ui_"},
    {"venom", 0x9BD13C, "gushi jiaxu", "zhongdu"},
    {"white", 0xE4ECF4, "", "baise"},
    {"black", 0x5A4A6E, "", "heise"},
};

// Hands each word to the test as a view into the list, without copying, and stops at the first
// that passes. Words are parted by single spaces.
bool isAnyOf(std::string_view list, const std::function<bool(std::string_view)>& fits) {
    for (const auto word : std::views::split(list, ' '))
        if (fits({word.begin(), word.end()})) return true;
    return false;
}

/// Effects tell their colour by their name, and all skills of one hero share his: "caocao_skill1_2". The
/// others take one by chance.
const Hue& hueOf(std::string_view effect) {
    // Without "_skill" find gives npos, and the owner is the whole name. The loop below tells the
    // two kinds apart by that: "caocao_skill1_2" has the owner "caocao" and is sought among the
    // owners, a name without "_skill" among the words.
    const std::string_view owner = effect.substr(0, effect.find("_skill"));
    // An owner fits by its beginning, a word anywhere in the effect's name.
    const auto isOwner = [&](std::string_view name) { return owner.starts_with(name); };
    const auto isSaid = [&](std::string_view word) { return effect.find(word) != effect.npos; };
    // The name of a hue stands for itself. This also ends the recursion below, as "white" is such
    // a name.
    if (const auto* named = std::ranges::find(kHues, effect, &Hue::name); named != std::end(kHues))
        return *named;
    for (const Hue& hue : kHues)
        if (owner == effect ? isAnyOf(hue.words, isSaid) : isAnyOf(hue.owners, isOwner)) return hue;
    if (owner.ends_with("bing") || owner.ends_with("shou")) return hueOf("white");  // troops
    // The remainder is 0 to 6, and the added 1 skips heal; venom, white and black are out of reach
    // too. The hash is taken of the owner, so one hero's skills agree. The standard promises equal
    // hashes only within one run, so don't store a colour found this way.
    constexpr std::size_t kByChance = 7;
    return kHues[1 + std::hash<std::string_view>()(owner) % kByChance];
}

Glow glowOf(std::string_view effect) {
    const Ink color(hueOf(effect).color);
    return {color.lighter(0.7), color};
}

void ring(Painter& p, const Glow& glow) {
    // x serves as both coordinates of the centre, which takes a square picture. The light peaks at
    // 0.9 of the radius, 68.4 of 76 in a picture of 160, and is gone at the rim, so no hard edge
    // shows.
    const double x = p.width() / 2, radius = x - 4;
    p.circle(x, x, radius)
        .fill(Paint::radial(x, x, radius,
                            {{0, glow.body.faded(0)},
                             {0.62, glow.body.faded(0.05)},
                             {0.84, glow.body.faded(0.75)},
                             {0.9, glow.heart},
                             {0.95, glow.body.faded(0.5)},
                             {1, glow.body.faded(0)}}));
}
void glowBall(Painter& p, const Glow& glow) {
    const double x = p.width() / 2;
    p.circle(x, x, x).fill(Paint::radial(x, x, x,
                                         {{0, glow.heart},
                                          {0.25, glow.body.faded(0.8)},
                                          {0.6, glow.body.faded(0.25)},
                                          {1, glow.body.faded(0)}}));
}
void rays(Painter& p, const Glow& glow) {
    const double x = p.width() / 2;
    const Paint light = Paint::radial(
        x, x, x, {{0, glow.heart.faded(0.9)}, {0.35, glow.body.faded(0.6)}, {1, glow.body.faded(0)}});
    p.star(x, x, x, x * 0.16, 12).fill(light);
    // Twelve rays stand 30 degrees apart, so a turn of 15 puts these shorter ones into the gaps.
    p.star(x, x, x * 0.7, x * 0.14, 12, 15).fill(light);
}
void slash(Painter& p, const Glow& glow) {
    const double w = p.width(), h = p.height();
    const Paint light = Paint::linear(
        0, 0, w, 0, {{0, glow.body.faded(0)}, {0.35, glow.body}, {0.7, glow.heart}, {1, glow.body.faded(0)}});
    // Goes out along the upper curve and back along a lower one, which leaves a sickle that is
    // thin at both ends.
    p.from(0, h * 0.75)
        .curve(w * 0.3, h * 0.05, w * 0.75, h * 0.02, w, h * 0.42)
        .curve(w * 0.72, h * 0.2, w * 0.35, h * 0.28, 0, h * 0.75)
        .close()
        .fill(light);
    p.from(w * 0.1, h * 0.62)
        .curve(w * 0.35, h * 0.16, w * 0.7, h * 0.1, w * 0.95, h * 0.36)
        .stroke(Ink(1, 1, 1, 0.8), 2);
}
void spark(Painter& p, const Glow& glow) {
    const double x = p.width() / 2;
    p.star(x, x, x, x * 0.16, 4)
        .fill(Paint::radial(x, x, x, {{0, Ink(1, 1, 1)}, {0.4, glow.body}, {1, glow.body.faded(0)}}));
}
/// Brightest along its middle and a little above the ground, and without an edge anywhere.
void beam(Painter& p, const Glow& glow) {
    const double w = p.width(), h = p.height(), foot = h * 0.75;
    // A linear gradient changes in one direction only, so the beam is laid in strips one point
    // high, each with its own strength. At a height of 200 the foot is at 150: y = 75 gets 0.85 *
    // 0.5 = 0.425, y = 150 the full 0.85, and y = 175 only 0.85 * 0.25 = 0.21.
    for (int y = 0; y < h; ++y) {
        const double below = std::max((y - foot) / (h - foot), 0.0);
        const double light = 0.85 * std::min(y / foot, 1.0) * (1 - below) * (1 - below);
        const Ink dark = glow.body.faded(0), side = glow.body.faded(light * 0.3);
        p.box(0, y, w, 1)
            .fill(Paint::linear(
                0, 0, w, 0,
                {{0, dark}, {0.22, side}, {0.5, glow.heart.faded(light)}, {0.78, side}, {1, dark}}));
    }
}
// The Glow goes unnamed because dust keeps its own colour; the parameter is there for the
// signature that Shape asks for. With a radius of 24 the puffs stay inside 100 by 100.
void smoke(Painter& p, const Glow&) {
    constexpr Vec2 kPuffs[] = {{30, 56}, {52, 40}, {72, 54}, {50, 62}, {38, 38}, {64, 36}};
    const Ink dust(0xE8DCC6);
    for (const Vec2 at : kPuffs)
        p.circle(at.x, at.y, 24)
            .fill(Paint::radial(at.x, at.y, 24,
                                {{0, dust.faded(0.55)}, {0.6, dust.faded(0.3)}, {1, dust.faded(0)}}));
}
void band(Painter& p, const Glow& glow) {
    const double w = p.width(), h = p.height();
    // The right end lies 0.12 of the height above the left one. The casts are needed because
    // braces refuse to narrow a double that is not constant to a point's float.
    p.polygon({{0, static_cast<float>(h * 0.12)},
               {static_cast<float>(w), 0},
               {static_cast<float>(w), static_cast<float>(h * 0.88)},
               {0, static_cast<float>(h)}});
    p.fill(Paint::linear(0, 0, w, 0,
                         {{0, palette::kInk.faded(0)},
                          {0.2, palette::kInk.faded(0.85)},
                          {0.8, palette::kLacquerDark.faded(0.9)},
                          {1, palette::kLacquerDark.faded(0)}}));
    // Both lines have the slant of the band's edges and run 0.01 of the height inside them.
    for (const double y : {0.0, 0.86}) {
        p.from(0, h * (y + 0.13)).line(w, h * (y + 0.01));
        p.stroke(
            Paint::linear(0, 0, w, 0, {{0, glow.body.faded(0)}, {0.5, glow.heart}, {1, glow.body.faded(0)}}),
            4);
    }
}
void finger(Painter& p, const Glow&) {
    p.from(24, 8)
        .curve(29, 4, 35, 6, 37, 12)
        .line(44, 40)
        .curve(52, 34, 60, 38, 60, 44)
        .curve(66, 42, 72, 46, 72, 52)
        .curve(80, 52, 82, 58, 82, 66);
    // Goes on with the path begun above, which the painter holds until it is painted.
    p.curve(84, 84, 76, 96, 62, 98)
        .curve(44, 100, 38, 90, 30, 78)
        .line(16, 64)
        .curve(12, 58, 20, 52, 28, 58)
        .line(32, 61)
        .line(21, 16)
        .curve(20, 12, 21, 10, 24, 8)
        .close();
    p.shadow(2, 4, 3, palette::kInk.faded(0.5))
        .fillKeep(Paint::down(0, 100, Ink(0xFFF3E2), Ink(0xF0C49A)))
        .stroke(Ink(0x5A3320), 3);
    p.from(44, 40).line(48, 56).from(60, 46).line(62, 58).from(72, 54).line(73, 62).stroke(Ink(0x5A3320),
                                                                                           2.4);
}
/// Flies to the left: the head in front, the tail behind.
void comet(Painter& p, const Glow& glow) {
    // Half the height is at once the axis, the head's radius and its distance from the left
    // border. The tail is painted twice, the second time slimmer and lighter, and the head comes
    // last, over the place where both begin.
    const double w = p.width(), y = p.height() / 2;
    for (const double part : {1.0, 0.55})
        p.from(y, y - y * 0.8 * part)
            .curve(w * 0.4, y - y * 0.5 * part, w * 0.7, y, w, y)
            .curve(w * 0.7, y, w * 0.4, y + y * 0.5 * part, y, y + y * 0.8 * part)
            .close()
            .fill(Paint::linear(
                0, 0, w, 0, {{0, (part < 1 ? glow.heart : glow.body).faded(0.9)}, {1, glow.body.faded(0)}}));
    p.circle(y, y, y).fill(Paint::radial(
        y, y, y,
        {{0, Ink(1, 1, 1)}, {0.4, glow.heart}, {0.7, glow.body.faded(0.8)}, {1, glow.body.faded(0)}}));
}
void arrow(Painter& p, const Glow&) {
    const double w = p.width(), y = p.height() / 2;
    p.from(w * 0.3, y)
        .line(w, y)
        .stroke(Paint::linear(w * 0.3, 0, w, 0, {{0, Ink(1, 1, 1, 0.5)}, {1, Ink(1, 1, 1, 0)}}), 7);
    p.from(14, y).line(w * 0.7, y).strokeKeep(Ink(0x2A1D1A), 5).stroke(Ink(0xB98A55), 2.6);
    for (const double side : {-1.0, 1.0})
        p.polygon({{static_cast<float>(w * 0.54), static_cast<float>(y)},
                   {static_cast<float>(w * 0.62), static_cast<float>(y + side * 6)},
                   {static_cast<float>(w * 0.74), static_cast<float>(y + side * 6)},
                   {static_cast<float>(w * 0.68), static_cast<float>(y)}})
            .fillKeep(Ink(0xF4EBDD))
            .stroke(Ink(0x2A1D1A), 1.2);
    p.polygon({{1, static_cast<float>(y)},
               {18, static_cast<float>(y - 6)},
               {14, static_cast<float>(y)},
               {18, static_cast<float>(y + 6)}})
        .fillKeep(palette::kSilver.lighter(0.4))
        .stroke(Ink(0x2A1D1A), 1.4);
}
/// The trail of a blade from above to below, opened to the right.
void crescent(Painter& p, const Glow& glow) {
    const double w = p.width(), h = p.height();
    // Both moons share the outer edge, and inner moves only the edge that runs back up: the
    // smaller it is, the thinner the moon. So the one of 0.22 lies as a bright rim along the
    // outside of the one of 0.42.
    const auto moon = [&](double inner) -> Painter& {
        return p.from(w * 0.85, 0)
            .curve(w * 0.1, h * 0.08, -w * 0.12, h * 0.7, w * 0.5, h)
            .curve(w * inner, h * 0.72, w * (inner + 0.08), h * 0.24, w * 0.85, 0)
            .close();
    };
    moon(0.42).fill(Paint::down(0, h, glow.body.faded(0.1), glow.body.faded(0.85)));
    moon(0.22).fill(Paint::down(0, h, glow.heart.faded(0.1), Ink(1, 1, 1, 0.95)));
}
/// Light that bursts where a blow lands.
void impact(Painter& p, const Glow& glow) {
    const double x = p.width() / 2;
    p.circle(x, x, x).fill(Paint::radial(
        x, x, x, {{0, glow.heart.faded(0.8)}, {0.45, glow.body.faded(0.35)}, {1, glow.body.faded(0)}}));
    const Paint light =
        Paint::radial(x, x, x, {{0, Ink(1, 1, 1)}, {0.35, glow.heart}, {1, glow.body.faded(0.1)}});
    // Four long rays and seven short ones, turned by different angles, keep the burst uneven.
    p.star(x, x, x, x * 0.13, 4, 12).fill(light);
    p.star(x, x, x * 0.62, x * 0.16, 7, 40).fill(light);
}
void flame(Painter& p, const Glow& glow) {
    const double w = p.width(), h = p.height();
    // part narrows a tongue toward the middle line while its foot stays at 0.72 of the height, so
    // the three nest. The lower controls at 1.06 are outside the picture, but the curve itself
    // gets only to (2 * 0.72 + 6 * 1.06) / 8 = 0.975.
    const auto tongue = [&](double part) -> Painter& {
        const double x = w / 2, r = w / 2 * part, top = h * (1 - part);
        return p.from(x - r, h * 0.72)
            .curve(x - r, h * 0.45, x - r * 0.2, h * 0.4, x - r * 0.1, top)
            .curve(x + r * 0.9, h * 0.3, x + r, h * 0.5, x + r, h * 0.72)
            .curve(x + r, h * 1.06, x - r, h * 1.06, x - r, h * 0.72)
            .close();
    };
    tongue(1).fill(Paint::down(0, h, glow.body.faded(0.2), glow.body.faded(0.9)));
    tongue(0.62).fill(Paint::down(h * 0.3, h, glow.heart.faded(0.5), glow.heart));
    tongue(0.32).fill(Ink(1, 1, 1, 0.9));
}
/// A circle of signs on the ground.
void rune(Painter& p, const Glow& glow) {
    const double x = p.width() / 2;
    p.circle(x, x, x - 2)
        .fill(Paint::radial(
            x, x, x, {{0, glow.body.faded(0.05)}, {0.8, glow.body.faded(0.22)}, {1, glow.body.faded(0)}}));
    p.circle(x, x, x * 0.9).stroke(glow.heart, 3);
    p.circle(x, x, x * 0.82).stroke(glow.body, 1.5);
    p.circle(x, x, x * 0.5).stroke(glow.body, 2);
    p.star(x, x, x * 0.8, x * 0.56, 8).stroke(glow.heart.faded(0.9), 2.4);
    p.star(x, x, x * 0.5, x * 0.3, 4, 45).stroke(glow.heart.faded(0.8), 2);
    for (int i = 0; i < 8; ++i) {
        // Each sign is drawn at the top and turned into place; save and restore keep the moves and
        // turns from adding up. The extra 22.5 degrees is half the step between the star's points,
        // so the signs stand between them.
        p.save();
        p.move(x, x);
        p.turn(i * 45 + 22.5);
        p.box(-5, -x * 0.75, 10, 3).fill(glow.heart);
        p.box(-5, -x * 0.69, 4, 3).fill(glow.heart);
        p.box(1, -x * 0.69, 4, 3).fill(glow.heart);
        p.restore();
    }
}
/// A shell of light around a unit.
void dome(Painter& p, const Glow& glow) {
    const double x = p.width() / 2, y = p.height() / 2;
    p.save();
    p.move(x, y);
    // Makes the picture 2 by 2 around its centre, so that a circle becomes an upright oval in 150
    // by 176. The gleam's width of 0.05 is given in this space too.
    p.scale(x, y);
    p.circle(0, 0, 0.98)
        .fill(Paint::radial(0, 0, 1,
                            {{0, glow.body.faded(0.06)},
                             {0.7, glow.body.faded(0.16)},
                             {0.93, glow.body.faded(0.6)},
                             {0.965, glow.heart.faded(0.95)},
                             {1, glow.body.faded(0)}}));
    p.from(-0.72, -0.36).curve(-0.55, -0.72, -0.2, -0.86, 0.1, -0.86).stroke(Ink(1, 1, 1, 0.75), 0.05);
    p.restore();
}
void cross(Painter& p, const Glow& glow) {
    const double w = p.width(), third = w / 3;
    p.box(third, 1, third, w - 2, 3).box(1, third, w - 2, third, 3);
    p.fillKeep(glow.body).stroke(Ink(1, 1, 1, 0.7), 1.2);
}
// Keeps its own gold whatever the effect's hue. The 1.5 left free at the border makes room for the
// outline.
void goldStar(Painter& p, const Glow&) {
    const double x = p.width() / 2;
    p.star(x, x, x - 1.5, x * 0.44, 5)
        .fillKeep(Paint::down(0, 2 * x, Ink(0xFFF6B8), Ink(0xFFB420)))
        .stroke(Ink(0x8A4A10), 1.6);
}
void petal(Painter& p, const Glow&) {
    p.from(4, 14)
        .curve(4, 2, 18, 2, 20, 10)
        .curve(18, 18, 8, 20, 4, 14)
        .close()
        .fill(Paint::down(0, 20, Ink(0xFFD9E0), Ink(0xF08FA4)));
}

void flake(Painter& p, const Glow&) {
    p.circle(12, 12, 9).fill(Paint::radial(12, 12, 9, {{0.3, Ink(1, 1, 1)}, {1, Ink(1, 1, 1, 0)}}));
}
void leaf(Painter& p, const Glow&) {
    p.star(12, 12, 11, 5, 5).fill(Paint::down(0, 24, Ink(0xF4A23A), Ink(0xC8401E)));
}
/// From the sky to the middle of its lower edge.
void lightning(Painter& p, const Glow& glow) {
    constexpr Vec2 kBends[] = {{70, 0},   {44, 70},  {72, 96},  {36, 170},
                               {76, 204}, {48, 268}, {68, 290}, {60, 352}};
    // The first line opens the path, so no from is needed. The forks below start at two bends of
    // the trunk, (72, 96) and (36, 170); if a bend moves, its fork has to follow.
    for (const Vec2 bend : kBends) p.line(bend.x, bend.y);
    p.from(72, 96).line(98, 140).line(92, 168).from(36, 170).line(16, 222).line(24, 246);
    const auto fading = [&](Ink ink) { return Paint::down(0, 90, ink.faded(0), ink); };
    // One path is kept for three strokes: wide and faint, narrower and stronger, then a white
    // core. Each fades in over the first 90 points, so the bolt has no cut end at the top.
    p.strokeKeep(fading(glow.body.faded(0.2)), 24).strokeKeep(fading(glow.body.faded(0.7)), 11);
    p.stroke(fading(Ink(1, 1, 1)), 4);
}
/// The light of a thrust, pointing to the left.
void streak(Painter& p, const Glow& glow) {
    const double w = p.width(), y = p.height() / 2;
    // Two slim kites, widest at 0.3 of the length; the second has 0.4 of the height and makes a
    // lighter core.
    for (const double part : {1.0, 0.4})
        p.from(0, y)
            .line(w * 0.3, y - y * part)
            .line(w, y)
            .line(w * 0.3, y + y * part)
            .close()
            .fill(Paint::linear(
                0, 0, w, 0,
                {{0, Ink(1, 1, 1)}, {0.3, part < 1 ? glow.heart : glow.body}, {1, glow.body.faded(0)}}));
}
/// A dragon of light that flies to the left.
void dragon(Painter& p, const Glow& glow) {
    const Paint body =
        Paint::linear(0, 0, 300, 0, {{0.1, glow.heart}, {0.4, glow.body}, {1, glow.body.faded(0)}});
    // The body is a wave of 22 around y = 62. girth is half its thickness and shrinks evenly, from
    // 17 at x = 60 to 0.68 at x = 300.
    const auto spine = [](double x) { return 62 + std::sin((x - 60) / 34) * 22; };
    const auto girth = [](double x) { return 17 * (310 - x) / 250; };
    // The fins form one path and are filled before the body, which then covers their feet. spine
    // and girth place them, so they follow the wave.
    for (double x = 70; x < 270; x += 17)
        p.from(x, spine(x) - girth(x) + 3)
            .line(x + 16, spine(x + 8) - girth(x) - 12)
            .line(x + 14, spine(x + 14) - girth(x) + 3)
            .close();
    p.fill(body);
    // Runs along the back to the tail, then along the belly to the front. The second loop has to
    // go backwards, or the outline would cross itself.
    for (double x = 60; x <= 300; x += 6) p.line(x, spine(x) - girth(x));
    for (double x = 300; x >= 60; x -= 6) p.line(x, spine(x) + girth(x));
    p.close().fillKeep(body).stroke(
        Paint::linear(0, 0, 280, 0, {{0, Ink(1, 1, 1, 0.8)}, {1, Ink(1, 1, 1, 0)}}), 1.5);
    p.polygon({{4, 48},
               {12, 38},
               {30, 42},
               {44, 30},
               {60, 30},
               {96, 6},
               {72, 36},
               {98, 34},
               {78, 52},
               {94, 66},
               {74, 72},
               {78, 90},
               {52, 82},
               {18, 88},
               {12, 76},
               {20, 79},
               {44, 66},
               {18, 58},
               {14, 66}});
    p.fillKeep(Paint::linear(0, 0, 100, 0, {{0, glow.heart}, {1, glow.body}})).stroke(Ink(1, 1, 1, 0.9), 1.8);
    p.polygon({{38, 46}, {56, 39}, {51, 49}}).fill(glow.body.darker(0.7));
    p.from(12, 42).curve(14, 16, 40, 26, 52, 10).stroke(glow.heart, 2);
}
/// Marks whom all are to strike.
void sights(Painter& p, const Glow& glow) {
    const double x = p.width() / 2;
    for (int quarter = 0; quarter < 4; ++quarter) {
        p.save();
        p.move(x, x);
        p.turn(quarter * 90);
        // An arc from 18 to 72 degrees leaves a gap of 36 around each axis. The pointers stand in
        // these gaps, their tips toward the centre.
        p.arc(0, 0, x * 0.72, 18, 72).strokeKeep(palette::kInk, 8).stroke(glow.body, 5);
        p.from(x * 0.5, 0)
            .line(x * 0.95, -9)
            .line(x * 0.95, 9)
            .close()
            .fillKeep(glow.heart)
            .stroke(palette::kInk, 1.6);
        p.restore();
    }
}

void scarecrow(Painter& p, const Glow&) {
    const Ink straw(0xE2B94E), wood(0x7A5230);
    // Paints and outlines the path laid since the last painting, so it has to follow each part
    // before the next is begun. The parts go from back to front, the hat last, over the head.
    const auto inked = [&](const Ink& color) { p.fillKeep(color).stroke(palette::kInk, 2); };
    p.box(56, 60, 8, 88);
    inked(wood);
    p.box(10, 62, 100, 7);
    inked(wood);
    for (const double hand : {14, 106}) {
        p.star(hand, 66, 13, 6, 7);
        inked(straw);
    }
    p.polygon(
        {{44, 92}, {76, 92}, {88, 124}, {74, 117}, {68, 127}, {60, 118}, {52, 127}, {46, 117}, {32, 124}});
    inked(straw);
    p.polygon({{24, 57}, {96, 57}, {96, 76}, {77, 77}, {78, 100}, {42, 100}, {43, 77}, {24, 76}});
    inked(Ink(0x8C6B4A));
    p.circle(60, 40, 19);
    inked(straw.lighter(0.4));
    for (const double eye : {49, 64}) p.circle(eye, 42, 2.5).fill(palette::kInk);
    p.from(50, 51).line(64, 51).stroke(palette::kInk, 1.6);
    p.polygon({{60, 4}, {96, 33}, {24, 33}});
    inked(straw);
}

/// A stone of the board game, lying on the ground.
void stone(Painter& p, const Ink& top, const Ink& side) {
    // The top oval lies 6 points higher than this one and is a little smaller, so the strip left
    // below reads as the stone's thickness.
    p.ellipse(48, 32, 44, 19).fillKeep(side).stroke(palette::kInk, 2);
    p.ellipse(48, 26, 42, 18).fill(Paint::radial(36, 18, 52, {{0, top.lighter(0.35)}, {1, top}}));
}
void blackStone(Painter& p, const Glow&) { stone(p, Ink(0x23232C), Ink(0x0E0E14)); }
void whiteStone(Painter& p, const Glow&) { stone(p, Ink(0xECE8DC), Ink(0xB4AE9E)); }

struct Shape {
    std::string_view name;
    // The picture size that paint is made for. Shapes with fixed coordinates, such as lightning or
    // scarecrow, need those changed along with it.
    Size size;
    void (*paint)(Painter&, const Glow&);
};
constexpr Shape kShapes[] = {
    {"ring", {160, 160}, ring},           {"glow", {128, 128}, glowBall},
    {"rays", {220, 220}, rays},           {"slash", {200, 90}, slash},
    {"spark", {48, 48}, spark},           {"beam", {70, 200}, beam},
    {"smoke", {100, 100}, smoke},         {"band", {1480, 240}, band},
    {"finger", {90, 106}, finger},        {"petal", {24, 22}, petal},
    {"comet", {130, 40}, comet},          {"arrow", {120, 18}, arrow},
    {"crescent", {130, 170}, crescent},   {"impact", {150, 150}, impact},
    {"flame", {44, 76}, flame},           {"rune", {200, 200}, rune},
    {"dome", {150, 176}, dome},           {"cross", {24, 24}, cross},
    {"star", {26, 26}, goldStar},         {"leaf", {24, 24}, leaf},
    {"lightning", {120, 360}, lightning}, {"streak", {220, 36}, streak},
    {"dragon", {300, 110}, dragon},       {"sights", {120, 120}, sights},
    {"scarecrow", {120, 150}, scarecrow}, {"blackstone", {96, 54}, blackStone},
    {"whitestone", {96, 54}, whiteStone}, {"flake", {24, 24}, flake},
};

// The result points into the constant table, so nobody frees it; null means an unknown name.
const Shape* findShape(std::string_view name) {
    const auto* found = std::ranges::find(kShapes, name, &Shape::name);
    return found == std::end(kShapes) ? nullptr : found;
}

}  // namespace

// An unknown shape name paints nothing, in step with effectSize, which gives an empty Size for it.
// An unknown effect still gets a colour, since hueOf falls back on chance.
void paintEffect(Painter& painter, std::string_view effect, std::string_view name) {
    if (const Shape* shape = findShape(name)) shape->paint(painter, glowOf(effect));
}

// The view is of a literal in kHues, so it stays valid for the whole run.
std::string_view effectHue(std::string_view effect) { return hueOf(effect).name; }

Size effectSize(std::string_view name) {
    const Shape* shape = findShape(name);
    return shape ? shape->size : Size{};
}

}  // namespace art
