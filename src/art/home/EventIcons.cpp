/*
 * Paints the event features' button pictures and registers each painter under the name it is
 * looked up by. The painters draw around the origin in units of which about 100 span the picture,
 * with y growing downward; paintFeature moves and scales the canvas before it calls one. Shapes go
 * back to front, so statement order decides what covers what. Where strokeKeep comes before
 * stroke, the wide dark line stays visible as an edge around the narrower one.
 */
#include <array>

#include "art/home/FeatureIcons.h"

// Events, which come and go.
namespace art {

namespace {

using namespace palette;

// The ink colours only the face, so one drawing serves friendboss in purple and nightmare in red;
// horns, eyes and teeth keep their colours.
void demonMask(Painter& p, Ink ink) {
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 14, -24)
            .curve(side * 24, -30, side * 36, -36, side * 32, -46)
            .curve(side * 46, -34, side * 40, -14, side * 28, -10)
            .close();
        contour(p, Paint::down(-46, -10, kCream, Ink(0xB89A6A)), 2.8);
    }
    p.from(-30, -22)
        .curve(-14, -32, 14, -32, 30, -22)
        .curve(36, 10, 20, 36, 0, 38)
        .curve(-20, 36, -36, 10, -30, -22)
        .close();
    contour(p, Paint::radial(-6, -10, 52, {{0, ink.lighter(0.3)}, {0.6, ink}, {1, ink.darker(0.5)}}), 3);
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 5, -4).line(side * 26, -14).curve(side * 26, 2, side * 12, 6, side * 5, -4).close();
        contour(p, kYellow, 2.2);
        p.circle(side * 14, -3, 3).fill(kOutline);
        p.polygon({{static_cast<float>(side * 6), 16},
                   {static_cast<float>(side * 15), 15},
                   {static_cast<float>(side * 11), 30}});
        contour(p, kCream, 1.8);
    }
    p.from(-20, 15).curve(-8, 20, 8, 20, 20, 15).stroke(kOutline, 4);
}

void heroCardWithStar(Painter& p, Ink) {
    p.box(-27, -38, 54, 74, 6);
    contour(p, Paint::down(-38, 36, Ink(0xB98AF2), Ink(0x4A2A86)), 3);
    p.box(-22, -33, 44, 64, 4).stroke(kGold, 2.4);
    person(p, 0, 2, 0.82, kRed, Ink(0x2E2430));
    p.star(24, 26, 17, 7.5, 5);
    contour(p, Paint::down(10, 42, Ink(0xFFF0A0), Ink(0xF0A02A)), 2.8);
}

void treasureMap(Painter& p, Ink) {
    p.from(-38, -24)
        .line(-13, -32)
        .line(12, -24)
        .line(38, -32)
        .line(38, 24)
        .line(12, 32)
        .line(-13, 24)
        .line(-38, 32)
        .close();
    // Two stops lie close together at each fold so that the shade jumps there: 0.33 and 0.34 of
    // the width 76 are x = -12.9 and -12.2, next to the fold at -13, and 0.66 and 0.67 lie next to
    // the one at 12. Moving a fold means moving its stops.
    contour(p,
            Paint::linear(-38, 0, 38, 0,
                          {{0, Ink(0xF7E3B0)},
                           {0.33, Ink(0xD8B478)},
                           {0.34, Ink(0xFBEBC0)},
                           {0.66, Ink(0xDDBB80)},
                           {0.67, Ink(0xF7E3B0)},
                           {1, Ink(0xD0A868)}}),
            3);
    // The trail climbs to the right, with the odd dashes set 5 lower, like steps of two feet: dash
    // 0 starts at (-28, 14), dash 1 at (-18.5, 13), dash 2 at (-9, 2). The last ends at (15, -13),
    // just before the cross.
    for (int dash = 0; dash < 5; ++dash)
        p.from(-28 + dash * 9.5, 14 - dash * 6 + (dash % 2) * 5)
            .line(-23 + dash * 9.5, 11 - dash * 6 + (dash % 2) * 5)
            .stroke(kBrown, 4);
    for (const double side : {-1.0, 1.0})
        p.from(16, -18 + side * -9).line(33, -18 + side * 9).strokeKeep(kOutline, 9).stroke(kRed, 5);
}

void coupon(Painter& p, Ink ink) {
    p.save();
    p.turn(-14);
    // Each short side has a notch of radius 8. On the right the angles fall from -90 to -270 and
    // pass -180, at x = 32, inside the ticket; the way over 0 would give a bulge instead.
    p.from(-40, -22)
        .line(40, -22)
        .line(40, -8)
        .arc(40, 0, 8, -90, -270)
        .line(40, 22)
        .line(-40, 22)
        .line(-40, 8)
        .arc(-40, 0, 8, 90, -90)
        .close();
    contour(p, Paint::linear(-40, 0, 40, 0, {{0, ink.lighter(0.4)}, {1, ink.darker(0.15)}}), 3);
    p.box(-25, -15, 50, 30, 3).stroke(kGold, 2.4);
    // The turn is undone first, so the crown stands upright on the tilted ticket.
    p.restore();
    at(p, 0, -1, 0.6, 0, crown, {});
}

void timedBattle(Painter& p, Ink) {
    at(p, -6, -2, 1.2, 0, blade, kLacquer);
    p.circle(16, 16, 22);
    contour(p, metal(-6, 38, kGold), 3);
    p.circle(16, 16, 16);
    contour(p, kCream, 2);
    p.from(16, 5).line(16, 16).line(24, 21).stroke(kOutline, 4);
}

void dragon(Painter& p, Ink) {
    const Ink scale(0x3FA078);
    for (const double side : {-1.0, 1.0}) {
        p.from(side * 12, -20)
            .curve(side * 22, -44, side * 30, -34, side * 42, -44)
            .curve(side * 40, -26, side * 32, -20, side * 24, -8)
            .close();
        contour(p, Paint::down(-44, -8, Ink(0xFFE9A0), Ink(0xC98A2E)), 2.8);
        p.from(side * 12, 20)
            .curve(side * 34, 18, side * 34, 36, side * 44, 30)
            .strokeKeep(kOutline, 7)
            .stroke(Ink(0xFFB84A), 3.6);
    }
    p.from(-28, -22)
        .curve(-12, -34, 12, -34, 28, -22)
        .curve(32, 0, 24, 12, 20, 20)
        .curve(18, 38, -18, 38, -20, 20)
        .curve(-24, 12, -32, 0, -28, -22)
        .close();
    contour(p, Paint::radial(-8, -12, 56, {{0, scale.lighter(0.45)}, {0.5, scale}, {1, scale.darker(0.5)}}),
            3);
    for (const double side : {-1.0, 1.0}) {
        p.ellipse(side * 14, -6, 8, 6);
        contour(p, kYellow, 2.2);
        p.ellipse(side * 13, -6, 2.2, 5).fill(kOutline);
        p.from(side * 4, -13).line(side * 24, -19).stroke(kOutline, 4);
        p.circle(side * 7, 16, 3).fill(kOutline);
        p.polygon({{static_cast<float>(side * 6), 26},
                   {static_cast<float>(side * 14), 25},
                   {static_cast<float>(side * 10), 36}})
            .fill(kCream);
    }
    gem(p, 0, -24, 8, kRed);
}

void crossedBanners(Painter& p, Ink) {
    for (const double side : {1.0, -1.0}) {
        p.save();
        // The scale comes before the turn, so the mirrored pass reverses the lean and the shift of
        // 12 as well, and the staffs cross. The red banner comes second and lies over the blue
        // one.
        p.scale(side, 1);
        p.turn(20);
        at(p, 12, 0, 0.92, 0, warBanner, side > 0 ? kBlue : kRed);
        p.restore();
    }
}

void wheel(Painter& p, Ink) {
    constexpr std::array<Ink, 4> kFields{0xF2604A, 0xFFD24A, 0x5CB0F0, 0x7CC85A};
    p.circle(0, 3, 38);
    contour(p, metal(-35, 41, kGold), 3);
    // Eight fields of 45 degrees start at the top, -90, and share four inks in pairs, the odd
    // field in the lighter shade. Field 5 covers 135 to 180 degrees and takes kFields[2],
    // lightened. More than eight fields would run past the end of the array.
    for (int field = 0; field < 8; ++field) {
        p.from(0, 3).arc(0, 3, 31, field * 45 - 90, field * 45 - 45).close();
        contour(p, field % 2 ? kFields[field / 2].lighter(0.45) : kFields[field / 2], 1.6);
    }
    p.circle(0, 3, 9);
    contour(p, metal(-6, 12, kGold), 2.4);
    p.polygon({{-9, -44}, {9, -44}, {0, -24}});
    contour(p, kRed, 2.6);
}

void shiningHonour(Painter& p, Ink) {
    glow(p, 46, Ink(0xFFE9A0, 0.8));
    at(p, 0, 1, 1.2, 0, honour, {});
}

void laurel(Painter& p, Ink) {
    for (const double side : {-1.0, 1.0})
        for (int leaf = 0; leaf < 6; ++leaf) {
            p.save();
            // The leaf is drawn upright above the centre and turned into place about it. The
            // angles run 158, 134, 110, 86, 62, 38, from near the bottom upward, which leaves the
            // wreath open at the top.
            p.turn(side * (158 - leaf * 24));
            p.from(0, -38)
                .curve(9 * side, -32, 9 * side, -22, 0, -18)
                .curve(-6 * side, -24, -6 * side, -32, 0, -38)
                .close();
            contour(p, Paint::down(-38, -18, kGreen.lighter(0.4), kGreen.darker(0.25)), 2.2);
            p.restore();
        }
    p.star(0, 0, 24, 10.5, 5);
    contour(p, Paint::down(-24, 22, Ink(0xFFF3A8), Ink(0xF09A24)), 3);
}

void claw(Painter& p, Ink) {
    p.box(-4, -46, 8, 24, 2);
    contour(p, kSteel, 2.4);
    p.box(-14, -26, 28, 13, 5);
    contour(p, metal(-26, -13, kRed), 2.8);
    for (const double ear : {-14.0, 14.0}) {
        p.circle(ear, 6, 8);
        contour(p, Ink(0xF2A0B4), 2.6);
    }
    p.circle(0, 20, 21);
    contour(p, Paint::radial(-7, 12, 32, {{0, Ink(0xFFE0E8)}, {1, Ink(0xEE88A4)}}), 3);
    for (const double eye : {-8.0, 8.0}) p.circle(eye, 17, 3).fill(kOutline);
    p.ellipse(0, 24, 4, 3).fill(kOutline);
    for (const double side : {-1.0, 1.0})
        p.from(side * 10, -14)
            .curve(side * 38, -10, side * 36, 12, side * 20, 24)
            .strokeKeep(kOutline, 9)
            .stroke(kSteel.lighter(0.3), 4.6);
}

void endlessGift(Painter& p, Ink) {
    at(p, 0, -6, 0.86, 0, giftBox, kPurple);
    // One closed line makes the whole loop and crosses itself at (0, 26), where it also starts.
    // The dark stroke is finished before the yellow one begins, so no dark edge cuts through the
    // crossing.
    p.from(0, 26)
        .curve(12, 8, 38, 12, 38, 26)
        .curve(38, 40, 12, 44, 0, 26)
        .curve(-12, 8, -38, 12, -38, 26)
        .curve(-38, 40, -12, 44, 0, 26)
        .strokeKeep(kOutline, 11)
        .stroke(kYellow, 6);
}

// Only demonMask and coupon read their ink; the other rows leave it out. Some of these names are
// targets of kOtherNames, so a row renamed here alone would show the formation icon on its button.
const FeatureIcons registered = {
    {"friendboss", demonMask, kPurple},
    {"limithero", heroCardWithStar},
    {"robber", treasureMap},
    {"privilege", coupon, kPurple},
    {"limitforce", timedBattle},
    {"worldboss", dragon},
    {"legionwar", crossedBanners},
    {"turntable", wheel},
    {"logindiamond", shiningHonour},
    {"season", laurel},
    {"dolls", claw},
    {"infinitegift", endlessGift},
    {"nightmare", demonMask, kRed},
};

}  // namespace

}  // namespace art
