/*
 * Paints the icons of features that open as the player advances, and registers them by name. The
 * painters share the centred units set up by paintFeature and put buildings, gems and figures from
 * the common drawings together with shapes of their own. Anything turned, mirrored or clipped
 * stands between save and restore, since the next shape would otherwise inherit it. Shapes painted
 * later lie on top, which several drawings use to hide joints.
 */
#include "art/Architecture.h"
#include "art/home/FeatureIcons.h"

// What opens by and by as the player rises.
namespace art {

namespace {

using namespace palette;

void merchant(Painter& p, Ink) {
    for (int i = 0; i < 5; ++i) {
        const double x = -38 + i * 15.2;
        // Five stripes of 15.2 fill the awning from -38 to 38. Each is narrower at the top than at
        // the bottom, which ends in a rounded flap.
        p.from(x + 3, -34).line(x + 14, -34).line(x + 15.2, -10).curve(x + 13, -2, x + 2, -2, x, -10).close();
        contour(p, i % 2 ? kCream : kRed, 2.4);
    }
    for (const double x : {-31.0, 25.0}) {
        p.box(x, -10, 6, 24);
        contour(p, kBrown, 2.4);
    }
    p.box(-34, 4, 68, 32, 4);
    contour(p, Paint::down(4, 36, Ink(0xD89A5A), Ink(0x8A5228)), 3);
    roundCoin(p, 0, 18, 14, Ink(0xFFCB3A), "");
}

void halberds(Painter& p, Ink) {
    for (const double side : {1.0, -1.0}) {
        p.save();
        p.scale(side, 1);
        // The turn follows the mirroring, so the two shafts lean opposite ways. Both pass through
        // the origin and therefore cross in the middle of the icon, with the axe blades on
        // opposite sides.
        p.turn(34);
        p.from(0, 44).line(0, -24).strokeKeep(kOutline, 8).stroke(kRed, 4);
        p.from(-5, -22).line(0, -48).line(5, -22).close();
        contour(p, kSteel.lighter(0.3), 2.4);
        p.from(5, -26).curve(24, -36, 24, -6, 6, -8).close();
        contour(p, kSteel, 2.4);
        p.restore();
    }
}

void sphere(Painter& p, Ink) {
    p.circle(0, 0, 36).strokeKeep(kOutline, 12).stroke(metal(-36, 36, kGold), 7);
    for (const double tilt : {-35.0, 30.0}) {
        p.save();
        p.turn(tilt);
        p.ellipse(0, 0, 34, 12).strokeKeep(kOutline, 9).stroke(kBronze.lighter(0.2), 5);
        p.restore();
    }
    p.circle(0, 0, 13);
    contour(p, Paint::radial(-4, -5, 18, {{0, Ink(0xE6FBFF)}, {0.5, Ink(0x5AB4D4)}, {1, Ink(0x25607A)}}),
            2.6);
}

void tower(Painter& p, Ink) {
    p.save();
    p.scale(0.86, 0.86);
    double foot = 48;
    // The floors go from the bottom up because each stands on the height the one before returned.
    // Taking 1 off moves it up, as y grows downward. The sizes shrink with each floor: 27, 21.5,
    // 16 and 21, 19, 17.
    for (int floor = 0; floor < 3; ++floor)
        foot = floorWithRoof(p, 0, foot, 27 - floor * 5.5, 21 - floor * 2, "w", {Ink(0x3A7C82)},
                             21 - floor * 2) -
               1;
    finial(p, 0, foot + 3, 13);
    p.restore();
}

void tomb(Painter& p, Ink) {
    p.from(-42, 36).curve(-34, -30, -16, -40, 0, -40).curve(16, -40, 34, -30, 42, 36).close();
    contour(p, Paint::down(-40, 36, Ink(0x9ABF74), Ink(0x4E6E3E)), 3);
    p.from(-20, 36).line(-20, 6).arc(0, 6, 20, 180, 360).line(20, 36).close();
    p.fillKeep(Paint::radial(0, 30, 42, {{0, Ink(0x9BF5D8)}, {0.4, Ink(0x2F8A7E)}, {1, Ink(0x14202A)}}))
        .strokeKeep(kOutline, 9)
        .stroke(Ink(0xCFC6B0), 5);
}

/// Mountains and rivers, seen through a round window.
void realm(Painter& p, Ink) {
    p.circle(0, 0, 38);
    contour(p, metal(-38, 38, kGold), 3);
    p.circle(0, 0, 31);
    p.save();
    // The circle is first filled as the sky and then becomes the clip, because hills and river
    // reach to x = 36 while the window's radius is 31.
    p.fillKeep(Paint::down(-31, 20, Ink(0x6FB4D8), Ink(0xFBE6B4))).clip();
    p.polygon({{-36, 16}, {-16, -18}, {-4, 0}, {10, -26}, {36, 16}});
    contour(p, Paint::down(-26, 16, Ink(0x4E8A96), Ink(0xA8CBC0)), 2.2);
    p.from(-36, 10).curve(-16, 0, 8, 14, 36, 4).line(36, 36).line(-36, 36).close();
    contour(p, Paint::down(4, 32, Ink(0x9CC45E), Ink(0x5A8A42)), 2.2);
    // The river is 5 wide at the horizon and 18 at its lower end, which gives the view its depth.
    p.from(4, 9).curve(-12, 16, 18, 20, -2, 34).line(16, 34).curve(30, 20, -2, 16, 9, 9).close();
    p.fill(Ink(0x7FD0E4));
    p.restore();
    // The rim is drawn again once the clip is gone, over the cut edges of the landscape.
    p.circle(0, 0, 31).stroke(kOutline, 2.4);
}

void divineBlade(Painter& p, Ink) {
    glow(p, 48, Ink(0xFFE58A, 0.95));
    at(p, 0, 0, 1.25, -42, blade, Ink(0x3F8AC8));
}

void anvil(Painter& p, Ink) {
    p.from(-42, -4)
        .curve(-24, -8, -20, -8, -10, -8)
        .line(36, -8)
        .line(34, 6)
        .curve(16, 8, 14, 16, 24, 32)
        .line(-18, 32)
        .curve(-8, 16, -10, 8, -42, -4)
        .close();
    contour(p, Paint::down(-8, 32, kSteel, Ink(0x4A525C)), 3);
    p.save();
    p.move(10, -22);
    p.turn(-32);
    p.box(-4, 0, 8, 34, 3);
    contour(p, kBrown.lighter(0.2), 2.4);
    // The hammer's head comes after the handle and covers its upper end, from y = 0 to 5.
    p.box(-18, -13, 36, 18, 4);
    contour(p, metal(-13, 5, kSteel), 2.8);
    p.restore();
}

// Serves renew, refine and soul, which differ only in the ink. The inner tongue ends in the same
// pale tone for all of them.
void flames(Painter& p, Ink ink) {
    p.from(-26, 30)
        .curve(-46, -6, -10, -12, -12, -42)
        .curve(10, -28, 4, -16, 12, -18)
        .curve(14, -24, 20, -26, 20, -32)
        .curve(40, -8, 38, 18, 26, 32)
        .curve(12, 42, -14, 42, -26, 30)
        .close();
    contour(p, Paint::down(-42, 38, ink.lighter(0.15), ink.darker(0.2)), 3);
    p.from(-13, 32)
        .curve(-24, 10, 0, 8, 0, -10)
        .curve(16, 4, 18, 22, 12, 32)
        .curve(4, 38, -6, 38, -13, 32)
        .close();
    p.fill(Paint::down(-10, 36, ink.lighter(0.5), Ink(0xFFFBE0)));
}

void risingStar(Painter& p, Ink) {
    p.star(0, 2, 42, 18, 5);
    contour(p, Paint::down(-40, 38, Ink(0xFFF3A8), Ink(0xF09A24)), 3);
    p.star(0, 2, 24, 10, 5).fill(Ink(0xFFFBE0, 0.7));
}

void knot(Painter& p, Ink) {
    for (const double side : {-1.0, 1.0}) {
        p.ring(side * 15, 0, 25, 13);
        contour(p, metal(-25, 25, side < 0 ? kRed.lighter(0.1) : kGold), 2.8);
    }
    p.save();
    // The gold ring already lies over the red one. Only within this box, x from -15 to 0 and y
    // from -30 to 0, is the red ring painted once more, so it passes over the gold there and under
    // it elsewhere, and the two look linked. Without the clip red would cover gold throughout.
    p.box(-15, -30, 15, 30).clip();
    p.ring(-15, 0, 25, 13);
    contour(p, metal(-25, 25, kRed.lighter(0.1)), 2.8);
    p.restore();
}

void pickaxe(Painter& p, Ink) {
    gem(p, -18, 22, 15, kBlue);
    gem(p, 14, 27, 12, kPurple);
    p.save();
    p.turn(38);
    p.box(-4.5, -28, 9, 66, 3);
    contour(p, kBrown.lighter(0.25), 2.6);
    // The head's middle lies between y = -32.5 and -25, so it hides the end of the handle at -28.
    p.from(-36, -16).curve(-20, -38, 20, -38, 36, -16).curve(18, -28, -18, -28, -36, -16).close();
    contour(p, Paint::down(-34, -16, kSteel.lighter(0.4), Ink(0x6A747E)), 2.8);
    p.restore();
}

void retinue(Painter& p, Ink) {
    person(p, -22, 0, 0.75, kGreen, Ink(0x4A3024));
    person(p, 22, 0, 0.75, kPurple, Ink(0x4A3024));
    person(p, 0, 6, 1.02, kRed, Ink(0x2E2430));
}

void gate(Painter& p, Ink) {
    p.from(-34, 38).line(-34, -4).arc(0, -4, 34, 180, 360).line(34, 38).close();
    p
        .fillKeep(Paint::radial(
            0, 4, 46, {{0, Ink(0xFFF7E0)}, {0.3, Ink(0xBBA6FF)}, {0.7, Ink(0x6A4AC4)}, {1, Ink(0x2A2260)}}))
        .strokeKeep(kOutline, 12)
        .stroke(metal(-38, 38, kGold), 7);
    // Three equal arms, 120 degrees apart, swirl around (0, 4), the centre of the light behind
    // them.
    for (int arm = 0; arm < 3; ++arm) {
        p.save();
        p.move(0, 4);
        p.turn(arm * 120);
        p.from(3, 0).curve(16, -4, 22, 10, 12, 20).stroke(Ink(0xFFFFFF, 0.85), 3.4);
        p.restore();
    }
}

void shrine(Painter& p, Ink) {
    p.save();
    p.scale(0.82, 0.82);
    stoneBase(p, 0, 46, 48, 9);
    // The floor is painted while the arguments are worked out, so it comes before the finial,
    // which stands 2 below the height it returns. Its foot at 37 is the base's 46 less 9.
    finial(p, 0, floorWithRoof(p, 0, 37, 34, 34, "wow", {Ink(0x2F6E9A)}, 36) + 2, 17);
    p.restore();
}

// Of the painters defined above, only flames reads its ink, so its three rows must each name one.
const FeatureIcons registered = {
    {"shop", merchant},        {"arena", halberds},      {"trial", drum, kRed},
    {"tech", sphere},          {"tower", tower},         {"expedition", tomb},
    {"world", realm},          {"god", divineBlade},     {"smelt", anvil},
    {"renew", flames, kGreen}, {"gems", jewel, kPurple}, {"refine", flames, kOrange},
    {"star", risingStar},      {"fate", knot},           {"soul", flames, kBlue},
    {"mine", pickaxe},         {"retinue", retinue},     {"crossserver", gate},
    {"temple", shrine},        {"food", sack},
};

}  // namespace

}  // namespace art
