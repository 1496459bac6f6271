/*
 * Paints the frames, badges and signs that go with small pictures. The painting functions take
 * their measures from the painter, often by way of centerOf, and choose colour, letter or shape by
 * the number or the words of the subject. Layers are stacked from the bottom up, a larger dark or
 * golden shape under a smaller one, so that a rim of the lower layer stays visible. Numbers that
 * choose from a table are first brought into its range.
 */
#include <array>

#include "art/IconArt.h"
#include "art/IconGround.h"

// Frames and marks.
namespace art {

namespace {

using namespace palette;

/// White, green, blue, purple, gold, red, orange and pink, as names of these qualities are written.
constexpr Ink kQualities[] = {0xDADDE0, 0x61E23E, 0x5DD7FF, 0xD050F0, 0xFFD84A, 0xFF4C3A, 0xFF9024, 0xFF8FD4};

Lettering lettering(double size, Ink ink = Ink(0xFFF6E0), Ink edge = kOutline) {
    return {size, ink, edge, size * 0.09, true, 0};
}

}  // namespace

// Numbers outside 1 to 8 take the nearest end: 0 counts as 1 and 12 as 8. Subtracting 1 then gives
// the place in the table.
Ink qualityInk(int quality) { return kQualities[std::clamp(quality, 1, 8) - 1].mixed(kInk, 0.08); }

void qualityFrame(Painter& p, const Subject& subject) {
    const Ink ink = qualityInk(subject.number);
    const double w = p.width(), h = p.height(), thick = 7;
    // Corners get tighter as the border moves inwards: a radius of 10.56 at an inset of 2.4, but
    // 9.3 at 4.5.
    const auto border = [&](double inset, const Paint& paint, double width) {
        p.box(inset, inset, w - 2 * inset, h - 2 * inset, 12 - inset * 0.6).stroke(paint, width);
    };
    // With a thickness of 7 both strokes run along the inset 4.5. The dark one covers 0 to 9 and
    // the coloured one 1 to 8, which leaves a rim of 1 on either side.
    border(thick / 2 + 1, kOutline, thick + 2);
    border(
        thick / 2 + 1,
        Paint::linear(0, 0, w, h,
                      {{0, ink.lighter(0.6)}, {0.3, ink}, {0.6, ink.darker(0.35)}, {1, ink.lighter(0.25)}}),
        thick);
    border(2.4, ink.lighter(0.7).faded(0.7), 1);
    for (const double x : {thick + 1.5, w - thick - 1.5})
        for (const double y : {thick + 1.5, h - thick - 1.5}) {
            // The signs point towards the middle, so one triangle serves all four corners. At the
            // top left x and y are 8.5 and its corners lie at (6.5, 6.5), (21.5, 6.5) and (6.5,
            // 21.5).
            const double sx = x < w / 2 ? 1 : -1, sy = y < h / 2 ? 1 : -1;
            p.from(x - 2 * sx, y - 2 * sy)
                .line(x + 13 * sx, y - 2 * sy)
                .line(x - 2 * sx, y + 13 * sy)
                .close();
            p.fillKeep(metal(y - 12, y + 12, ink)).stroke(kOutline, 1);
        }
}

void fragmentMark(Painter& p, const Subject& subject) {
    const Ink ink = subject.has("fashion") ? Ink(0xE07AB8) : kJade.lighter(0.1);
    // Covers the half at the top left. The glyph is centred at 0.3 of both sides, and 0.3 + 0.3 is
    // less than 1, so its middle lies inside the triangle.
    p.from(0, 0).line(p.width(), 0).line(0, p.height()).close();
    p.fill(Paint::linear(0, 0, p.width(), p.height(), {{0, ink.lighter(0.15)}, {0.6, ink.darker(0.25)}}));
    p.write(subject.has("fashion") ? "装" : "碎", p.width() * 0.3, p.height() * 0.3,
            lettering(p.width() * 0.42));
}

void headBorder(Painter& p, const Subject& subject) {
    const auto [x, y, radius] = centerOf(p);
    // A number of 0 gives plain bronze. Otherwise 24 steps of 15 degrees go once round the circle
    // of hues, so choice 5 has hue 75.
    const Ink ink = subject.number == 0 ? kBronze : Ink::hsl(subject.choice(24) * 15, 0.65, 0.55);
    p.ring(x, y, radius - 1, radius * 0.84).fillKeep(metal(0, p.height(), ink)).stroke(kOutline, 1.5);
    p.circle(x, y, radius * 0.91).stroke(ink.lighter(0.6).faded(0.8), 1.2);
    // Jewels appear only with a number above 0 and sit on the middle of the band: for radius 50 it
    // runs from 42 to 49 and they lie at 45.5.
    for (int jewel = 0; subject.number > 0 && jewel < 4; ++jewel) {
        p.save();
        p.move(x, y);
        p.turn(jewel * 90);
        p.star(0, -radius * 0.91, radius * 0.13, radius * 0.08, 4).fillKeep(kGold).stroke(kOutline, 1.2);
        p.restore();
    }
}

void rarityLetter(Painter& p, const Subject& subject) {
    constexpr std::array<const char*, 6> kLetters{"C", "B", "A", "S", "S+", "SS"};
    constexpr std::array<Ink, 6> kInks{0xA9B4BE, 0x6FB7E8, 0xC77BEF, 0xFFB52E, 0xFF6A3A, 0xFF4A6A};
    // Keeps the number within both tables, which have to stay equally long: -1 shows C and 9 shows
    // SS.
    const auto rank = static_cast<std::size_t>(std::clamp(subject.number, 0, 5));
    const Ink ink = kInks[rank];
    // The gradient is set around 0 and not around the painter's middle, because write moves the
    // origin to the middle of the text before it fills.
    Lettering letter{p.height() * 0.92,
                     Paint::down(-p.height() * 0.4, p.height() * 0.4, ink.lighter(0.7), ink.darker(0.1)),
                     kOutline,
                     p.height() * 0.09,
                     true,
                     0};
    p.write(kLetters[rank], p.width() / 2, p.height() / 2, letter, p.width() - 6);
}

void typeDisc(Painter& p, const Subject& subject) {
    struct Type {
        std::string_view word, glyph;
        std::uint32_t ink;
    };
    static constexpr Type kTypes[] = {
        {"type_wuli", "武", 0xC8563A}, {"type_wei", "魏", 0x3F6FB0}, {"type_wu", "吴", 0xC23F36},
        {"type_shu", "蜀", 0x3E8E5A},  {"type_qun", "群", 0x8A5BB0}, {"type_fa", "法", 0x4B6FC0},
        {"type_li", "力", 0xC8563A},   {"type_zhi", "智", 0x4B86C0}, {"type_ti", "体", 0x5A9A4A},
        {"type_min", "敏", 0xB88A2E},
    };
    // The first row that fits wins, and type_wuli stands before type_wu, with which it begins;
    // keep that order.
    const auto* type =
        std::ranges::find_if(kTypes, [&](const Type& known) { return subject.has(known.word); });
    const bool isKnown = type != std::end(kTypes);
    const Ink ink = isKnown ? Ink(type->ink) : subject.hue();
    const auto [x, y, radius] = centerOf(p);
    p.circle(x, y, radius - 1).fill(kOutline);
    p.circle(x, y, radius - 2).fill(metal(0, p.height(), kGold));
    p.circle(x, y, radius * 0.8)
        .fill(Paint::radial(x, y * 0.7, radius * 1.2, {{0, ink.lighter(0.2)}, {1, ink.darker(0.4)}}));
    // What shortName returns lives until write is done, so a view of it holds here. Text wider
    // than 1.5 times the radius is shrunk to that.
    p.write(isKnown ? type->glyph : shortName(subject.name), x, y, lettering(radius * 1.05), radius * 1.5);
}

void officeShield(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const Ink ink = qualityInk(subject.number);
    // Lays the outline with an inset and hands back the painter, so that each call can be filled
    // at once. Larger shapes have to come first: insets of 1, 2.5 and a tenth of the width leave a
    // dark and a golden rim.
    const auto shape = [&](double in) -> Painter& {
        return p.from(w / 2, in)
            .curve(w * 0.65, h * 0.1 + in, w * 0.8, h * 0.12 + in, w - in, h * 0.12 + in)
            .curve(w - in, h * 0.6, w * 0.8, h * 0.82, w / 2, h - in)
            .curve(w * 0.2, h * 0.82, in, h * 0.6, in, h * 0.12 + in)
            .curve(w * 0.2, h * 0.12 + in, w * 0.35, h * 0.1 + in, w / 2, in)
            .close();
    };
    shape(1).fill(kOutline);
    shape(2.5).fill(metal(0, h, kGold));
    shape(w * 0.1).fill(Paint::down(0, h, ink.lighter(0.1), ink.darker(0.55)));
}

void medal(Painter& p, const Subject& subject) {
    // First place is tested before second, and whatever is neither counts as third. The number
    // written below follows the same order.
    const bool isFirst = subject.has("1st") || subject.has("mvp");
    const Ink ink = isFirst ? Ink(0xFFC93A) : subject.has("2nd") ? Ink(0xC9D3DD) : Ink(0xD98F55);
    const auto [x, y, radius] = centerOf(p);
    for (const double side : {-1.0, 1.0}) {  // the ribbon
        p.from(x, y)
            .line(x + side * radius * 0.75, p.height() - 2)
            .line(x + side * radius * 0.3, p.height() - radius * 0.28)
            .line(x + side * radius * 0.1, p.height() - 3)
            .close();
        p.fillKeep(side < 0 ? kLacquer : kLacquerDark.lighter(0.1)).stroke(kOutline, 1.4);
    }
    // Raised so that the star just reaches the upper edge: for radius 50 the middle is 6 higher
    // and the points are 44 long, 50 together.
    const double top = y - radius * 0.12;
    p.star(x, top, radius * 0.88, radius * 0.76, 14)
        .fillKeep(metal(0, p.height(), ink))
        .stroke(kOutline, 1.6);
    p.circle(x, top, radius * 0.58)
        .fillKeep(
            Paint::radial(x, top - radius * 0.2, radius, {{0, ink.lighter(0.55)}, {1, ink.darker(0.25)}}))
        .stroke(ink.darker(0.45), 1.4);
    const char* place = isFirst ? "1" : subject.has("2nd") ? "2" : "3";
    p.write(place, x, top, {radius * 0.85, Ink(0xFFFBEA), ink.darker(0.65), radius * 0.08, true, 0});
}

namespace {
// The sign of up mirrors the arrow, as it multiplies the heights. For radius 50 the tip lies 40
// above the middle with 1 and 40 below it with -1, while the light still falls from above.
void arrow(Painter& p, double up, Ink ink) {
    const auto [x, y, radius] = centerOf(p);
    p.from(x, y - radius * 0.8 * up)
        .line(x + radius * 0.72, y)
        .line(x + radius * 0.3, y)
        .line(x + radius * 0.3, y + radius * 0.75 * up);
    p.line(x - radius * 0.3, y + radius * 0.75 * up)
        .line(x - radius * 0.3, y)
        .line(x - radius * 0.72, y)
        .close();
    p.fillKeep(Paint::down(0, p.height(), ink.lighter(0.4), ink.darker(0.2))).stroke(kOutline, radius * 0.11);
}
}  // namespace
void upArrow(Painter& p, const Subject&) { arrow(p, 1, Ink(0x5CCB45)); }
void downArrow(Painter& p, const Subject&) { arrow(p, -1, Ink(0xE8492F)); }

void star(Painter& p, const Subject& subject) {
    const auto [x, y, radius] = centerOf(p);
    const bool isDark = subject.has("dummy") || subject.has("grey") || subject.stem.ends_with('0');
    const Ink ink = isDark ? Ink(0x6A625A) : subject.has("awake") ? Ink(0xFF5A48) : Ink(0xFFC52E);
    // A star of five points reaches further up than down, so it is set a little lower: for radius
    // 50 it spans 45 above the middle and about 41 below.
    p.star(x, y + radius * 0.05, radius * 0.95, radius * 0.46, 5)
        .fillKeep(Paint::down(0, p.height(), ink.lighter(0.6), ink.darker(0.12)))
        .stroke(isDark ? kOutline : Ink(0x7A3E0A), radius * 0.11);
}

void dot(Painter& p, const Subject& subject) {
    const auto [x, y, radius] = centerOf(p);
    const Ink ink = subject.number == 1 ? kGold : kStone.darker(0.35);
    p.circle(x, y, radius - 1)
        .fillKeep(Paint::radial(x, y * 0.7, radius, {{0, ink.lighter(0.5)}, {1, ink.darker(0.15)}}))
        .stroke(kOutline, 1.5);
}

void redDot(Painter& p, const Subject&) {
    const auto [x, y, radius] = centerOf(p);
    p.circle(x, y, radius - 2)
        .fillKeep(Paint::radial(x, y * 0.6, radius * 1.4, {{0, Ink(0xFF8A70)}, {0.7, Ink(0xE02418)}}))
        .stroke(Ink(0xFFE9D0), 2);
}

void banner(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    const Ink ink = subject.has("Blue") || subject.has("blue") ? kIndigo
                    : subject.has("Red") || subject.has("red") ? kLacquer
                                                               : subject.hue();
    p.from(w * 0.16, h * 0.03)
        .line(w * 0.16, h * 0.97)
        .strokeKeep(kOutline, w * 0.09)
        .stroke(Ink(0x8A5A34), w * 0.05);
    p.from(w * 0.18, h * 0.1)
        .curve(w * 0.45, h * 0.0, w * 0.6, h * 0.2, w * 0.94, h * 0.1)
        .line(w * 0.84, h * 0.38)
        .line(w * 0.94, h * 0.66)
        .curve(w * 0.6, h * 0.74, w * 0.45, h * 0.56, w * 0.18, h * 0.66)
        .close();
    p.fillKeep(
         Paint::linear(0, 0, w, h * 0.5,
                       {{0, ink.lighter(0.25)}, {0.45, ink}, {0.7, ink.lighter(0.12)}, {1, ink.darker(0.3)}}))
        .stroke(kOutline, w * 0.035);
    p.circle(w * 0.5, h * 0.37, w * 0.2).fillKeep(kPaper).stroke(kGold, w * 0.03);
    // As many as keep the flags of legions apart.
    constexpr std::array<const char*, 21> kGlyphs{"龙", "虎", "鹰", "狼", "凤", "麟", "义",
                                                  "勇", "威", "烈", "风", "云", "鹤", "狮",
                                                  "豹", "雷", "焰", "山", "忠", "仁", "信"};
    // The remainder maps any number to a glyph: 23 gives the third, at place 2. The cast before it
    // keeps negative numbers within the table too.
    p.write(kGlyphs[static_cast<std::size_t>(subject.number) % kGlyphs.size()], w * 0.5, h * 0.37,
            {w * 0.27, ink.darker(0.4), kInk, 0, true, 0});
}

void padlock(Painter& p, const Subject&) {
    const auto [x, y, r] = centerOf(p);
    // The shackle ends at the middle, just below the top of the body, which is painted next and
    // covers its ends.
    p.from(x - r * 0.36, y)
        .line(x - r * 0.36, y - r * 0.3)
        .curve(x - r * 0.36, y - r * 0.92, x + r * 0.36, y - r * 0.92, x + r * 0.36, y - r * 0.3)
        .line(x + r * 0.36, y);
    p.strokeKeep(kOutline, r * 0.32).stroke(kSilver, r * 0.17);
    p.box(x - r * 0.6, y - r * 0.08, r * 1.2, r * 0.88, r * 0.14)
        .fillKeep(metal(y, y + r * 0.8, kBronze))
        .stroke(kOutline, r * 0.08);
    p.circle(x, y + r * 0.28, r * 0.13).fill(kOutline);
    p.box(x - r * 0.05, y + r * 0.3, r * 0.1, r * 0.28).fill(kOutline);
}

void plusSign(Painter& p, const Subject&) {
    const auto [x, y, r] = centerOf(p);
    // Both bars form one path, so a stroke covers their crossing once. Stroked apart, the faded
    // colours would be stronger there.
    p.from(x - r * 0.45, y).line(x + r * 0.45, y).from(x, y - r * 0.45).line(x, y + r * 0.45);
    p.strokeKeep(kInk.faded(0.6), r * 0.3).stroke(kGold.faded(0.9), r * 0.17);
}

}  // namespace art
