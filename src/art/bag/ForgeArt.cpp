/*
 * Draws the smithy's backdrop, the gems with their frames and lights, the holes they go into, and
 * the marks and discs of forging. The last digit of a subject's number decides the element through
 * one shared lookup, so a gem, its frame and its light agree in colour. Regular figures, both the
 * facets of a gem and the ring of five, get their corners from one helper. Most functions use
 * fixed coordinates that presume the size given in the table at the end.
 */
#include <numbers>

#include "art/Palette.h"
#include "art/Pictures.h"

namespace art {

namespace {

using namespace palette;

constexpr Ink kEmber{0xFF8A2A};

struct Element {
    const char* sign;
    Ink ink;
};

const Element& elementOf(const Subject& subject) {
    static constexpr std::array<Element, 5> elements = {
        {{"金", 0xF5D76E}, {"水", 0x4FB4F0}, {"木", 0x62CC62}, {"火", 0xF0603C}, {"土", 0xC08850}}};
    // Adding 9 has the same remainder as taking away 1 but keeps 0 from going negative. Numbers 1
    // and 6 both give 金, 27 gives 36 % 5 = 1, which is 水, and 0 gives 土.
    return elements[static_cast<std::size_t>((subject.number + 9) % 5)];
}

// The ink thins out to nothing at the radius, so the circle shows no edge.
void glow(Painter& p, double x, double y, double radius, Ink ink) {
    p.circle(x, y, radius)
        .fill(Paint::radial(x, y, radius, {{0, ink}, {0.55, ink.faded(0.6)}, {1, ink.faded(0)}}));
}

/// Of a regular figure that points upwards, in a square picture.
Vec2 cornerOf(double middle, double radius, int index, int corners) {
    // Sine and cosine are swapped against the usual form, so index 0 is at the top and the next
    // ones follow clockwise. An index equal to `corners` comes back to the top, which lets callers
    // ask for the corner after the last. With middle 170 and radius 150, corner 1 of 5 is at about
    // 312.7, 123.6.
    const double angle = index * 2 * std::numbers::pi / corners;
    return {static_cast<float>(middle + radius * std::sin(angle)),
            static_cast<float>(middle - radius * std::cos(angle))};
}

/// A brick wall in the light of a furnace.
void forge(Painter& p, const Subject&) {
    const double width = p.width(), height = p.height(), floor = height * 0.84;
    p.box(0, 0, width, height).fill(kInk);
    // Odd courses shift left by half a brick, and the loop runs one brick past the width to make
    // up for it. The lowest course reaches below the floor line; the floor painted afterwards
    // covers that.
    for (int course = 0; course * 56 < floor; ++course) {
        for (int brick = 0; brick * 130 < width + 130; ++brick)
            p.box(brick * 130 - course % 2 * 65, course * 56, 125, 51, 4)
                .fill(kWoodDark.mixed(kWood, (brick * 7 + course * 3) % 5 * 0.16));
    }
    p.box(0, floor, width, height - floor).fill(Paint::down(floor, height, kWood, kInk));
    for (const double x : {0.0, width}) glow(p, x, floor, 520, kEmber.faded(0.5));
    // Remainders scatter the sparks over a width of 1480 and at most 520 above the floor. Spark 4
    // lies at x 108 and 172 above it.
    for (int spark = 0; spark < 60; ++spark)
        p.circle(spark * 397 % 1480, floor - spark * 173 % 520, 1 + spark % 3)
            .fill(kEmber.lighter(0.4).faded(0.6));
    p.box(0, 0, width, 160).fill(Paint::down(0, 160, kInk.faded(0.8), kInk.faded(0)));
}

/// A setting in the colour of its element, whose sign it bears.
void gemFrame(Painter& p, const Subject& subject) {
    const auto& [sign, ink] = elementOf(subject);
    // The small disc is painted after the ring because its centre lies on the ring's band.
    p.ring(52, 52, 48, 39)
        .fillKeep(Paint::down(0, 104, ink.lighter(0.3), ink.darker(0.35)))
        .stroke(kInk, 1.5);
    p.circle(19, 19, 16).fillKeep(ink.darker(0.55)).stroke(ink, 2);
    p.write(sign, 19, 19, {.size = 20});
}

/// The number tells level and kind: the higher the gem, the larger it is and the more it is cut. An element
/// has two kinds, and the second is slender.
void gem(Painter& p, const Subject& subject) {
    // Gem 37 has level 3, so six facets and a radius of 27.6. Its last digit is above 5, which
    // makes it the second, slender kind of 水. Clamping keeps a number below 10 at level 1 and
    // nothing goes beyond level 8.
    const int level = std::clamp(subject.number / 10, 1, 8), facets = 3 + level;
    const Ink ink = elementOf(subject).ink;
    const double radius = 21 + 2.2 * level;
    const auto corner = [facets](int index, double reach) { return cornerOf(50, reach, index, facets); };
    p.box(0, 0, 100, 100, 10).fill(Paint::radial(50, 50, 70, {{0, ink.darker(0.5)}, {1, kInk}}));
    p.save();
    // Last digits 1 to 5 are the first kind, 6 to 9 and 0 the second. The shift to the middle and
    // back makes the gem turn and stretch about its own centre.
    if ((subject.number + 9) % 10 >= 5) {
        p.move(50, 50);
        p.turn(32);
        p.scale(0.62, 1.16);
        p.move(-50, -50);
    }
    // This disc is the flat top. It is a little larger than the inner corners of the facets at
    // 0.55, so no gap opens between them.
    p.circle(50, 50, radius * 0.56).fill(ink.lighter(0.45));
    // The sine leaves the facet at the top in the pure ink and darkens those on the far side most:
    // of six facets, number 3 is darker by the full 0.45.
    for (int facet = 0; facet < facets; ++facet) {
        p.polygon({corner(facet, radius), corner(facet + 1, radius), corner(facet + 1, radius * 0.55),
                   corner(facet, radius * 0.55)})
            .fillKeep(ink.darker(0.45 * std::sin(std::numbers::pi * facet / facets)))
            .stroke(ink.lighter(0.6), 1);
    }
    p.restore();
    // Drawn after the restore, so the glint stays upright on slender gems too.
    p.star(50 - radius * 0.4, 50 - radius * 0.45, 5 + level, 2, 4).fill(Ink(1, 1, 1));
}

void gemLight(Painter& p, const Subject& subject) { glow(p, 85, 85, 85, elementOf(subject).ink); }

/// Number 1 can be opened, number 0 is locked.
void unopenedHole(Painter& p, const Subject& subject) {
    const bool canOpen = subject.number == 1;
    p.circle(40, 40, 38).fillKeep(kInk).stroke(canOpen ? kGold : kBronzeDark, 3);
    if (canOpen) return p.write("开", 40, 40, {.size = 38, .fill = kGold});
    // The upper half circle is the shackle of a padlock; the body below starts at its ends.
    p.arc(40, 35, 10, 180, 360).stroke(kStone, 5);
    p.box(25, 35, 30, 23, 4).fill(kStone);
    p.circle(40, 46, 4).fill(kInk);
}

void emptyHole(Painter& p, const Subject&) {
    p.circle(40, 40, 40).fill(kInk);
    p.box(22, 36, 36, 8, 3).fill(kGold);
    p.box(36, 22, 8, 36, 3).fill(kGold);
}

void gemRing(Painter& p, const Subject&) {
    constexpr double kMiddle = 170, kRadius = 150;
    const auto corner = [](int index) { return cornerOf(kMiddle, kRadius, index, 5); };
    p.circle(kMiddle, kMiddle, kRadius + 14).fillKeep(kInk.faded(0.45)).stroke(kBronzeDark, 2);
    // Steps of two corners give the faint star, steps of one the strong pentagon over it.
    p.polygon({corner(0), corner(2), corner(4), corner(1), corner(3)}).stroke(kBronze.faded(0.25), 2);
    p.polygon({corner(0), corner(1), corner(2), corner(3), corner(4)}).stroke(kBronzeDark, 5);
}

void gemLink(Painter& p, const Subject&) {
    p.box(0, 0, p.width(), p.height())
        .fill(Paint::linear(0, 0, 0, p.height(),
                            {{0, kGold.faded(0)}, {0.5, kGold.lighter(0.7)}, {1, kGold.faded(0)}}));
}

/// A bronze disc; number 1 is lit.
void forgingDisc(Painter& p, const Subject& subject) {
    const bool isLit = subject.number == 1;
    const Ink metal = isLit ? kGold : kStone.darker(0.3);
    // The glow has to lie beneath the disc's lines, so it comes first.
    if (isLit) glow(p, 115, 115, 115, kEmber.faded(0.7));
    p.star(115, 115, 106, 80, 16).fill(metal.faded(0.3));
    p.circle(115, 115, 92).stroke(metal, 3);
    p.circle(115, 115, 84).stroke(metal.faded(0.5), 1.5);
}

void fateMark(Painter& p, const Subject&) {
    p.circle(18, 18, 16).fillKeep(kLacquer).stroke(kGold, 2);
    p.write("缘", 18, 18, {.size = 20});
}

const Pictures registered = {
    {"image/equip/forge.jpg", {1480, 720}, forge},
    {"image/icon/gemstone/gemstone_frame0*", {104, 104}, gemFrame},
    {"image/icon/gemstone/gem_*", {100, 100}, gem},
    {"image/equip/equip_gemactivate0*", {170, 170}, gemLight},
    {"image/equip/equip_holestate*", {80, 80}, unopenedHole},
    {"image/decompose/decompose_plus4.png", {80, 80}, emptyHole},
    {"image/equip/equip_gemring.png", {340, 340}, gemRing},
    {"image/equip/equip_gemlink.png", {176, 22}, gemLink},
    {"image/equip/equip_compose*", {230, 230}, forgingDisc},
    {"image/equip/equip_fate.png", {36, 36}, fateMark},
};

}  // namespace

}  // namespace art
