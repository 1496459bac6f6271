
/*
 * Paints sixteen city buildings in front view on a canvas of one size, from gradients, outlines
 * and a few shared shapes. A painter starts with the ground shadow and then works roughly from
 * back to front, since later shapes cover earlier ones. Heights run downward, so kFoot - 52 lies
 * 52 points above the standing line. Where floors are stacked, the value returned for one floor
 * becomes the foot of the next or of the roof ornament. The table at the end ties place names to
 * the painters, which cannot be reached by name from outside the unnamed namespace.
 */
#include <array>
#include <cmath>

#include "art/Architecture.h"
#include "art/PlaceArt.h"

namespace art {

namespace {

using namespace palette;

constexpr Ink kLine{0x33241F};
// Half of the 300-point width, and the 290-point height less 18. Both are plain numbers, so a
// change of kSize moves neither them nor the many fixed x values in the painters.
constexpr double kMiddle = 150, kFoot = 272;

constexpr Ink kTeal{0x3A7C82}, kSlate{0x54627A}, kOchre{0xC98A3A}, kPlum{0x7A5591}, kMoss{0x5C8456},
    kCrimson{0xB4472F};

// `size` is the height of the belly, and the lid rises a tenth above it: a jar of 24 is about 22
// wide and reaches 26.4 over its foot. The lid overlaps the belly by another tenth, so no gap
// shows where the oval narrows.
void jar(Painter& p, double x, double foot, double size, Ink clay) {
    p.ellipse(x, foot - size * 0.5, size * 0.46, size * 0.5)
        .fillKeep(Paint::radial(x - size * 0.15, foot - size * 0.65, size * 0.8,
                                {{0, clay.lighter(0.35)}, {1, clay.darker(0.35)}}))
        .stroke(kLine, 1.6);
    p.box(x - size * 0.24, foot - size * 1.1, size * 0.48, size * 0.2, 2)
        .fillKeep(kLacquer)
        .stroke(kLine, 1.3);
}

// `x` is the middle and `foot` the lower edge, as for the jar. The crate is 0.8 of its width high,
// and its single brace runs from the upper left corner to the lower right one.
void crate(Painter& p, double x, double foot, double size) {
    p.box(x - size / 2, foot - size * 0.8, size, size * 0.8, 1.5)
        .fillKeep(Paint::down(foot - size, foot, Ink(0xC9965A), Ink(0x8A5A30)))
        .stroke(kLine, 1.6);
    p.from(x - size / 2, foot - size * 0.8).line(x + size / 2, foot).stroke(kLine.faded(0.5), 1.6);
}

/// A stone lion that looks to the side of `way`.
void guardian(Painter& p, double x, double foot, double size, double way) {
    const Ink stone(0xC6BCAA);
    p.save();
    p.move(x, foot);
    // The lion is drawn once, looking right, in units where a `size` of 100 means full scale.
    // `way` must be 1 or -1: the negative value mirrors it, and another magnitude would stretch
    // the width alone. The mane tops out at -122, so a size of 52 stands about 63 points high.
    p.scale(way * size / 100, size / 100);
    p.box(-36, -26, 72, 26, 3).fillKeep(Paint::down(-26, 0, stone, stone.darker(0.35))).stroke(kLine, 3.4);
    p.from(-30, -26).curve(-38, -50, -26, -76, -2, -80).line(24, -58).line(26, -26).close();
    p.fillKeep(Paint::linear(-34, 0, 28, 0, {{0, stone.darker(0.3)}, {1, stone.lighter(0.2)}}))
        .stroke(kLine, 3.4);
    for (const double leg : {4.0, 18.0})
        p.box(leg - 6, -54, 13, 28, 5).fillKeep(stone.lighter(0.12)).stroke(kLine, 3);
    // Only the first entry names its type; the bare braces after it convert to the same
    // std::array, and without that name the loop would not compile. The five mane discs come
    // before the head, which covers their inner parts.
    for (const auto& [mx, my, r] : {std::array{-14.0, -88.0, 13.0},
                                    {-6.0, -104.0, 13.0},
                                    {10.0, -110.0, 12.0},
                                    {-10.0, -72.0, 12.0},
                                    {4.0, -66.0, 11.0}})
        p.circle(mx, my, r).fillKeep(stone.darker(0.16)).stroke(kLine, 3);
    p.circle(12, -88, 19)
        .fillKeep(Paint::radial(8, -98, 30, {{0, stone.lighter(0.5)}, {1, stone.darker(0.05)}}))
        .stroke(kLine, 3.2);
    p.box(14, -88, 22, 16, 6).fillKeep(stone.lighter(0.2)).stroke(kLine, 3);
    p.from(18, -78).line(33, -78).stroke(kLine, 2.6);
    p.circle(17, -94, 3.6).fill(kLine);
    p.restore();
}

// Hangs an awning between `left` and `right`, where `drop` is the length before the scallops
// begin. With nine stripes the even ones take the cloth colour, so both outer stripes match; an
// even count would break that.
void striped(Painter& p, double left, double right, double top, double drop, Ink cloth) {
    constexpr int kStripes = 9;
    const double wide = (right - left) / kStripes;
    for (int i = 0; i < kStripes; ++i) {
        // `in` leans the upper corners toward the middle: it is (i - 4) * 1.6, thus -6.4 for the
        // first stripe, 0 for the fifth and 6.4 for the last. The awning is therefore 12.8 points
        // narrower at the top than at the bottom, and neighbouring stripes overlap there by 1.6.
        const double x = left + wide * i, in = (i - kStripes / 2.0 + 0.5) * 1.6;
        // The hem's curve has both controls 7 points below its ends, so it sags by three quarters
        // of that, 5.25, at its lowest.
        p.from(x - in, top)
            .line(x + wide - in, top)
            .line(x + wide, top + drop)
            .curve(x + wide, top + drop + 7, x, top + drop + 7, x, top + drop)
            .close();
        p.fillKeep(Paint::down(top, top + drop, i % 2 == 0 ? cloth.lighter(0.15) : Ink(0xFFF4DC),
                               i % 2 == 0 ? cloth.darker(0.12) : Ink(0xE9D6B0)))
            .stroke(kLine, 1.3);
    }
}

// --- the buildings, as the player learns to know them ---------------------------------------------------

void pub(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 140);
    const HouseLook look{kCrimson, Ink(0xF2D9A6), Ink(0x8A3424), kGold};
    stoneBase(p, kMiddle, kFoot, 116, 14, 26);
    // `y` is the level for whatever stands on this floor: the balcony is set against it first,
    // then the upper floor takes y - 2 as its foot and overwrites it for the finial. Reordering
    // these calls would put the parts on the wrong level.
    double y = floorWithRoof(p, kMiddle, kFoot - 14, 98, 62, "wcdcw", look, 46);
    // A balcony under the upper floor.
    p.box(kMiddle - 78, y - 8, 156, 12, 2).fillKeep(Ink(0x9A4632)).stroke(kLine, 1.6);
    // Eleven posts, 15 apart, run from x 74 to 227 and so stay within the balcony's 72 to 228; one
    // more would stand in the air. The rail is stroked afterwards across their tops.
    for (int post = 0; post <= 10; ++post) p.box(kMiddle - 76 + post * 15, y - 18, 3, 12).fill(Ink(0x6E2C20));
    p.from(kMiddle - 78, y - 18).line(kMiddle + 78, y - 18).stroke(kGold.darker(0.15), 3);
    y = floorWithRoof(p, kMiddle, y - 2, 66, 50, "wcw", look, 48);
    finial(p, kMiddle, y + 2, 20);
    for (const double x : {-108.0, -72.0, 72.0, 108.0}) lantern(p, kMiddle + x, kFoot - 82, 22);
    bannerPole(p, 258, kFoot, 124, kIndigo, "酒");
    // Two jars at the back, then a third one 6 points lower between them, drawn last so that it
    // overlaps both.
    for (const double x : {20.0, 40.0}) jar(p, x, kFoot + 4, 24, Ink(0x9A6238));
    jar(p, 31, kFoot + 10, 26, Ink(0x7A4A30));
}

// Works forward from the mound and its grass to the stone front, which hides the grass behind it,
// and then to the door and the lights. `top` repeats the base's height of 18, and the wall, roof,
// door and flames measure from it, so the two numbers have to change together.
void mausoleum(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 145);
    const Ink earth(0x6E8450), stone(0xB0A792);
    p.from(8, kFoot).curve(40, 120, 100, 66, 150, 62).curve(204, 66, 262, 120, 292, kFoot).close();
    p.fillKeep(
         Paint::linear(0, 60, 0, kFoot, {{0, earth.lighter(0.3)}, {0.6, earth}, {1, earth.darker(0.35)}}))
        .stroke(kLine, 2.2);
    for (int i = 0; i < 26; ++i) {
        // The remainders scatter the tufts without a random source, so the picture is the same
        // each time: i = 1 gives (105, 149), and i = 4 wraps round to (68, 130). As 53 and 196
        // share no factor, no two of the 26 tufts have the same x.
        const double x = 52 + (i * 53) % 196, y = 112 + (i * 37) % 130;
        p.from(x, y).line(x - 3, y - 8).stroke(earth.darker(0.4).faded(0.5), 1.5);
        p.from(x, y).line(x + 3, y - 7).stroke(earth.lighter(0.4).faded(0.5), 1.5);
    }
    const HouseLook look{kSlate, stone, Ink(0x847A68), Ink(0xD8C898)};
    stoneBase(p, kMiddle, kFoot, 92, 18, 30);
    const double top = kFoot - 18;
    p.box(kMiddle - 74, top - 92, 148, 92, 3)
        .fillKeep(Paint::down(top - 92, top, stone.lighter(0.15), stone.darker(0.25)))
        .stroke(kLine, 2.2);
    for (int row = 0; row < 4; ++row)
        p.from(kMiddle - 72, top - 18 - row * 22)
            .line(kMiddle + 72, top - 18 - row * 22)
            .stroke(stone.darker(0.4).faded(0.5), 1.2);
    tiledRoof(p, kMiddle, top - 88, 104, 40, 56, look);
    // The door into the dark, with a cold light behind.
    p.from(kMiddle - 34, top)
        .line(kMiddle - 34, top - 44)
        .arc(kMiddle, top - 44, 34, 180, 360)
        .line(kMiddle + 34, top)
        .close();
    // One path is filled, then stroked 6 wide in dark and 3 wide in light stone; the Keep calls
    // hold the path for the next step. What remains of the dark line is an edge of 1.5 points on
    // both sides of the pale frame. Other frames below use the same trick with other widths.
    p.fillKeep(
         Paint::radial(kMiddle, top - 6, 70, {{0, Ink(0x9BF5D8)}, {0.35, Ink(0x2F8A7E)}, {1, Ink(0x14202A)}}))
        .strokeKeep(kLine, 6)
        .stroke(stone.lighter(0.4), 3);
    // The bars end 46 points above the sill, well below the arch, which at x = 22 from the middle
    // is still about 70 points high.
    for (const double x : {-22.0, -7.0, 7.0, 22.0})
        p.from(kMiddle + x, top - 1).line(kMiddle + x, top - 46).stroke(Ink(0x1A2A30, 0.55), 3);
    // Passing -side makes the left lion look right and the right one left, both toward the door.
    // The glow fades to zero alpha at its own radius of 15, so the disc leaves no edge, and the
    // pale flame goes on top of it.
    for (const double side : {-1.0, 1.0}) {
        guardian(p, kMiddle + side * 104, kFoot + 4, 52, -side);
        p.circle(kMiddle + side * 56, top - 42, 15)
            .fill(Paint::radial(kMiddle + side * 56, top - 42, 15,
                                {{0, Ink(0x9BF5D8, 0.9)}, {1, Ink(0x9BF5D8, 0)}}));
        p.from(kMiddle + side * 56 - 4, top - 38)
            .curve(kMiddle + side * 56 - 6, top - 50, kMiddle + side * 56 + 1, top - 48, kMiddle + side * 56,
                   top - 58)
            .curve(kMiddle + side * 56 + 6, top - 50, kMiddle + side * 56 + 6, top - 42,
                   kMiddle + side * 56 + 4, top - 38)
            .close();
        p.fill(Ink(0xD8FFF0));
    }
}

void worldGate(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 140);
    const Ink stone(0xC4B08C);
    const HouseLook look{kTeal, Ink(0xF0D8A8), Ink(0x9A3A2A), kGold};
    // A bastion with an open gate: beyond it the wide world.
    p.from(24, kFoot).line(44, kFoot - 112).line(256, kFoot - 112).line(276, kFoot).close();
    p.fillKeep(Paint::linear(0, kFoot - 112, 0, kFoot, {{0, stone.lighter(0.2)}, {1, stone.darker(0.3)}}))
        .stroke(kLine, 2.4);
    // Seven steps of 16 make up the wall's 112 points, so the loop stops at row 6 and leaves the
    // foot line to the outline. Joints grow 2.6 points on either side per course to follow the
    // wall's slope, which is 20 points over its height or about 2.9 a course.
    for (int row = 1; row < 7; ++row) {
        const double y = kFoot - 112 + row * 16;
        p.from(42 - row * 2.6, y).line(258 + row * 2.6, y);
        p.stroke(stone.darker(0.42).faded(0.55), 1.2);
        for (int brick = 0; brick < 9; ++brick) {
            // Odd courses shift by 12, about half of a 25-point brick, so that the upright joints
            // of one course do not meet those of the next.
            const double x = 52 + brick * 25 + (row % 2) * 12;
            p.from(x, y).line(x, y + 16).stroke(stone.darker(0.42).faded(0.4), 1.1);
        }
    }
    // Battlements 16 wide with gaps of 9.4. They reach 2 points below the wall's top at kFoot -
    // 112, so no seam opens under them.
    for (int i = 0; i < 9; ++i)
        p.box(40 + i * 25.4, kFoot - 128, 16, 18, 1)
            .fillKeep(Paint::down(kFoot - 128, kFoot - 110, stone.lighter(0.35), stone))
            .stroke(kLine, 1.8);
    p.from(kMiddle - 36, kFoot)
        .line(kMiddle - 36, kFoot - 52)
        .arc(kMiddle, kFoot - 52, 36, 180, 360)
        .line(kMiddle + 36, kFoot)
        .close();
    // restore() undoes the clip once the view is painted; without the pair, the hall and banners
    // that follow would be cut off at the gateway. The two strokes come before the fill here, so
    // the sky covers the inner half of the frame.
    p.save();
    p.strokeKeep(kLine, 9)
        .strokeKeep(stone.lighter(0.45), 5)
        .fillKeep(Paint::down(kFoot - 90, kFoot, Ink(0x9FD4E4), Ink(0xF7E6B8)))
        .clip();
    // Painted from far to near: hills, meadow, road. The hills and the meadow run from x 100 to
    // 200, wider than the opening's 114 to 186, and the clip trims them at the sides.
    p.from(100, kFoot - 10)
        .line(134, kFoot - 46)
        .line(150, kFoot - 28)
        .line(172, kFoot - 56)
        .line(200, kFoot - 8)
        .close();
    p.fill(Ink(0x5E8E9E));
    p.from(100, kFoot).curve(130, kFoot - 26, 170, kFoot - 24, 200, kFoot).close();
    p.fill(Ink(0x86A85E));
    p.from(144, kFoot)
        .curve(140, kFoot - 10, 160, kFoot - 14, 152, kFoot - 22)
        .line(156, kFoot - 22)
        .curve(168, kFoot - 12, 152, kFoot - 8, 160, kFoot)
        .close();
    p.fill(Ink(0xE9D2A0));
    p.restore();
    const double y = floorWithRoof(p, kMiddle, kFoot - 118, 70, 44, "wdw", look, 48);
    finial(p, kMiddle, y + 2, 22);
    // The two poles are not mirror images: 34 lies 116 left of the middle, 236 only 86 right of
    // it, so neither can be worked out from the other.
    for (const double side : {-1.0, 1.0})
        bannerPole(p, side < 0 ? 34 : 236, kFoot - 112, 86, side < 0 ? kLacquer : kJade, "");
}

void trialGround(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 145);
    const Ink stone(0xC8B795);
    const HouseLook look{kMoss, Ink(0xEBD3A0), Ink(0x7A4A2C), kGold};
    // The hall at the back, the ring with its drum and weapons in front.
    double y = floorWithRoof(p, kMiddle, kFoot - 52, 82, 58, "ooo", look, 54);
    finial(p, kMiddle, y + 2, 20);
    // Two ovals make a raised ring. The upper one is smaller and sits 6 points higher, which
    // leaves a lip of 13 points in front (kFoot + 10 against kFoot - 3) and just 1 at the back.
    p.ellipse(kMiddle, kFoot - 20, 136, 30)
        .fillKeep(Paint::down(kFoot - 50, kFoot + 10, stone.lighter(0.3), stone.darker(0.25)))
        .stroke(kLine, 2.4);
    p.ellipse(kMiddle, kFoot - 26, 122, 23)
        .fillKeep(Paint::radial(kMiddle, kFoot - 30, 130, {{0, Ink(0xD9684A)}, {1, Ink(0x9A3426)}}))
        .stroke(kGold, 2);
    p.ellipse(kMiddle, kFoot - 26, 46, 9).stroke(kGold.faded(0.8), 2.2);
    // A great drum.
    p.circle(62, kFoot - 62, 27).fillKeep(Ink(0x9A2E24)).stroke(kLine, 2.4);
    p.circle(62, kFoot - 62, 20)
        .fillKeep(Paint::radial(56, kFoot - 70, 30, {{0, Ink(0xFFF4D8)}, {1, Ink(0xDDBE88)}}))
        .stroke(kLine, 1.6);
    // Twelve steps of 0.5236 radians, or 30 degrees, close the circle. The radius of 23.5 is
    // midway between the skin's 20 and the rim's 27, so the studs sit on the red band.
    for (int stud = 0; stud < 12; ++stud)
        p.circle(62 + 23.5 * std::cos(stud * 0.5236), kFoot - 62 + 23.5 * std::sin(stud * 0.5236), 1.7)
            .fill(kGold);
    p.from(44, kFoot - 34).line(38, kFoot - 18).stroke(kLine, 5);
    p.from(80, kFoot - 34).line(86, kFoot - 18).stroke(kLine, 5);
    // A rack of arms.
    p.from(212, kFoot - 22).line(212, kFoot - 62).stroke(Ink(0x6E4428), 5);
    p.from(258, kFoot - 22).line(258, kFoot - 62).stroke(Ink(0x6E4428), 5);
    p.from(206, kFoot - 54).line(264, kFoot - 54).stroke(Ink(0x8A5A34), 5);
    for (int arm = 0; arm < 4; ++arm) {
        const double x = 216 + arm * 13;
        p.from(x, kFoot - 20)
            .line(x + 3, kFoot - 100)
            .strokeKeep(kLine, 4.4)
            .stroke(arm % 2 ? Ink(0xB0543A) : Ink(0x8A6A40), 2.2);
        // The head's base is centred on x + 3, where the leaning shaft ends, and lies 2 points
        // below that end so as to hide it.
        p.from(x - 3, kFoot - 98).line(x + 3.4, kFoot - 120).line(x + 9, kFoot - 98).close();
        p.fillKeep(Paint::linear(x - 3, 0, x + 9, 0, {{0, Ink(0xF4F8FA)}, {1, Ink(0x8A98A4)}}))
            .stroke(kLine, 1.4);
    }
}

// The order matters: the lit window, the dolls inside it, the claw over them, then the counter,
// and last the awning and roof across the upper part of the booth.
void dollStall(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 118);
    const Ink wood(0xB0693A);
    // A fair booth behind glass, full of prizes.
    p.box(62, kFoot - 150, 176, 150, 6)
        .fillKeep(Paint::down(kFoot - 150, kFoot, Ink(0xE0573E), Ink(0x9A2A26)))
        .stroke(kLine, 2.6);
    p.box(76, kFoot - 134, 148, 84, 5)
        .fillKeep(Paint::radial(kMiddle, kFoot - 90, 110,
                                {{0, Ink(0xFFF3C4)}, {0.6, Ink(0xFFC878)}, {1, Ink(0xC9743A)}}))
        .strokeKeep(kLine, 6)
        .stroke(kGold, 3);
    struct Doll {
        double x, size;
        Ink ink;
    };
    // The first five dolls stand side by side. The two small ones come last, at x 109 and 192,
    // each between two neighbours, so they seem to lie on top of the pile.
    for (const auto& [x, size, ink] : {Doll{96, 13, Ink(0xF28AA0)},
                                       {122, 15, Ink(0x6FB7E0)},
                                       {150, 14, Ink(0xF7D25A)},
                                       {178, 15, Ink(0x8FCB6A)},
                                       {204, 13, Ink(0xC79BE8)},
                                       {109, 11, Ink(0xFFFFFF)},
                                       {192, 11, Ink(0xF2A05A)}}) {
        // Size also picks the row. A doll of 13 is centred 11.7 above kFoot - 54 and ends near
        // kFoot - 53; one of 11 goes up by 24.2 and ends near kFoot - 67. A new doll smaller than
        // 12 therefore lands in the upper row.
        const double y = kFoot - 54 - size * (size < 12 ? 2.2 : 0.9);
        // Ears go before the head, which covers their inner parts.
        for (const double ear : {-0.7, 0.7})
            p.circle(x + ear * size, y - size * 0.75, size * 0.38)
                .fillKeep(ink.darker(0.1))
                .stroke(kLine, 1.3);
        p.circle(x, y, size)
            .fillKeep(Paint::radial(x - size * 0.3, y - size * 0.4, size * 1.5,
                                    {{0, ink.lighter(0.5)}, {1, ink.darker(0.1)}}))
            .stroke(kLine, 1.5);
        for (const double eye : {-0.35, 0.35})
            p.circle(x + eye * size, y - size * 0.05, size * 0.12).fill(kLine);
    }
    // The claw stays clear of the middle doll: its tips end at kFoot - 94, while that doll's ears
    // reach about kFoot - 82.
    p.from(kMiddle, kFoot - 132).line(kMiddle, kFoot - 112).stroke(Ink(0x6A6A72), 3);
    for (const double side : {-1.0, 1.0})
        p.from(kMiddle, kFoot - 113)
            .curve(kMiddle + side * 13, kFoot - 110, kMiddle + side * 13, kFoot - 100, kMiddle + side * 5,
                   kFoot - 94)
            .stroke(Ink(0x8A8A94), 3.4);
    p.box(70, kFoot - 42, 160, 30, 4)
        .fillKeep(Paint::down(kFoot - 42, kFoot - 12, kGold, kBronze))
        .stroke(kLine, 2);
    p.circle(110, kFoot - 27, 8).fillKeep(Ink(0xE0402E)).stroke(kLine, 1.6);
    p.box(150, kFoot - 34, 60, 14, 4).fillKeep(Ink(0x4A2A24)).stroke(kLine, 1.4);
    // The stripes hang to kFoot - 144 and sag about 5 more, which stops just short of the window's
    // top at kFoot - 134.
    striped(p, 46, 254, kFoot - 178, 34, Ink(0xE04A3A));
    tiledRoof(p, kMiddle, kFoot - 172, 96, 42, 44, {kOchre, Ink(), wood, kGold});
    finial(p, kMiddle, kFoot - 216, 22);
    for (const double x : {52.0, 248.0}) lantern(p, x, kFoot - 140, 24);
}

void arena(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 146);
    const HouseLook look{kSlate, Ink(0xE8CFA0), Ink(0x8E2F26), kGold};
    const Ink stone(0xC9B48E);
    p.from(6, kFoot).line(26, kFoot - 66).line(274, kFoot - 66).line(294, kFoot).close();
    p.fillKeep(Paint::down(kFoot - 66, kFoot, stone.lighter(0.25), stone.darker(0.28))).stroke(kLine, 2.4);
    for (int arch = 0; arch < 6; ++arch) {
        // The two middle arches would fall at x 129 and 171, behind the carpet, so they are left
        // out. The spacing still counts them, which keeps the other four symmetric: 46 and 254 lie
        // equally far from the middle.
        if (arch == 2 || arch == 3) continue;
        const double x = 46 + arch * 41.6;
        p.from(x - 12, kFoot - 4)
            .line(x - 12, kFoot - 32)
            .arc(x, kFoot - 32, 12, 180, 360)
            .line(x + 12, kFoot - 4)
            .close();
        p.fillKeep(Paint::down(kFoot - 44, kFoot, Ink(0x4A2C22), Ink(0xC9783E)))
            .strokeKeep(kLine, 4)
            .stroke(stone.lighter(0.5), 2);
    }
    stoneBase(p, kMiddle, kFoot - 62, 128, 9);
    double y = floorWithRoof(p, kMiddle, kFoot - 70, 96, 44, "ooooo", look, 42);
    y = floorWithRoof(p, kMiddle, y, 58, 34, "wow", look, 42);
    finial(p, kMiddle, y + 2, 20);
    // A red carpet through the gate, and crossed halberds over it.
    p.from(kMiddle - 22, kFoot - 62)
        .line(kMiddle + 22, kFoot - 62)
        .line(kMiddle + 34, kFoot + 6)
        .line(kMiddle - 34, kFoot + 6)
        .close();
    // The carpet widens from 44 to 68 points on its way down, so it seems to come toward the
    // viewer.
    p.fillKeep(Paint::down(kFoot - 62, kFoot, Ink(0x7A1E1C), Ink(0xD24A38)))
        .strokeKeep(kLine, 3.4)
        .stroke(kGold, 1.6);
    for (const double side : {-1.0, 1.0}) {
        // Each halberd is described upright and then placed by the move and a turn of 38 degrees
        // to one side. Both turn about the same point, which is where the shafts cross. restore()
        // is needed in each pass, or the second would build on the first one's turned frame.
        p.save();
        p.move(kMiddle, kFoot - 54);
        p.turn(side * 38);
        p.from(0, 34).line(0, -48).strokeKeep(kLine, 6).stroke(Ink(0xB4573A), 3.2);
        p.from(-4, -46).line(0, -68).line(4, -46).close();
        p.fillKeep(Ink(0xE9EEF2)).stroke(kLine, 1.5);
        p.from(4, -44).curve(17, -52, 17, -32, 5, -32).close();
        p.fillKeep(Ink(0xD4DCE2)).stroke(kLine, 1.5);
        p.restore();
    }
    for (const double x : {14.0, 244.0})
        bannerPole(p, x, kFoot - 60, 104, x < 100 ? kLacquer : kIndigo, "武");
}

// The awning is hung after the lower floor, which it covers, and before the upper one, whose foot
// is still the `y` of the lower call. The goods come after both floors, so the counter stands in
// front.
void shop(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 140);
    const HouseLook look{kOchre, Ink(0xF4DEAE), Ink(0x9A5A2E), kGold};
    stoneBase(p, kMiddle, kFoot, 118, 10);
    double y = floorWithRoof(p, kMiddle, kFoot - 10, 104, 84, "ooo", look, 40);
    striped(p, 30, 270, kFoot - 84, 28, Ink(0x3F9A86));
    y = floorWithRoof(p, kMiddle, y, 62, 36, "www", look, 44);
    finial(p, kMiddle, y + 2, 20);
    // Goods on the counter.
    p.box(48, kFoot - 32, 204, 24, 2)
        .fillKeep(Paint::down(kFoot - 32, kFoot - 8, Ink(0xB9804A), Ink(0x7A4A2A)))
        .stroke(kLine, 2);
    struct Heap {
        double x;
        Ink ink;
    };
    // Five fruits make a heap: i from 0 to 2 lie at -9, 0 and 9, and i = 3 and 4 at -4.5 and 4.5,
    // 8 points higher. i / 3 must stay a whole-number division, for it is the row. The gap between
    // the heaps at 138 and 206 is for the two jars, which fill about 156 to 188.
    for (const auto& [x, ink] : {Heap{66, Ink(0xE8503A)},
                                 {102, Ink(0xF2B33A)},
                                 {138, Ink(0x7ABF52)},
                                 {206, Ink(0x8A6AC9)},
                                 {238, Ink(0xF08AA6)}})
        for (int i = 0; i < 5; ++i)
            p.circle(x + (i % 3 - 1) * 9.0 + (i / 3) * 4.5, kFoot - 35 - (i / 3) * 8.0, 6)
                .fillKeep(Paint::radial(x + (i % 3 - 1) * 9.0 - 2, kFoot - 39 - (i / 3) * 8.0, 10,
                                        {{0, ink.lighter(0.5)}, {1, ink.darker(0.15)}}))
                .stroke(kLine, 1.2);
    // The jars' foot is 2 points below the counter's top edge at kFoot - 32, so they overlap it
    // and do not float.
    for (const double x : {164.0, 180.0}) jar(p, x, kFoot - 30, 18, Ink(0x4F8AA8));
    crate(p, 24, kFoot + 6, 32);
    crate(p, 274, kFoot + 4, 28);
}

void atlasLibrary(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 138);
    const HouseLook look{kPlum, Ink(0xF0DDB4), Ink(0x6E4A3A), kGold};
    stoneBase(p, kMiddle, kFoot, 120, 16, 24);
    double y = floorWithRoof(p, kMiddle, kFoot - 16, 102, 74, "w   w", look, 50);
    y = floorWithRoof(p, kMiddle, y, 62, 38, "www", look, 46);
    finial(p, kMiddle, y + 2, 20);
    // A scroll with a hero's portrait hangs where others have a door.
    const double top = kFoot - 90, left = kMiddle - 44;
    // Moving `top` moves the scroll and the portrait as one. Sideways they are tied differently:
    // the paper and rolls follow `left`, the figure follows kMiddle, so a change of `left` alone
    // would slide the paper from under the hero.
    p.box(left, top, 88, 68)
        .fillKeep(Paint::down(top, top + 70, Ink(0xFFF6DC), Ink(0xEBD2A0)))
        .stroke(kLine, 2);
    // The rolls cover the paper's cut edges: the upper spans top - 6 to top + 5, the lower top +
    // 62 to top + 73, across the edge at top + 68. The knobs are centred on the ends of the roll,
    // at left - 8 and left + 96.
    for (const double roll : {top - 6, top + 62.0}) {
        p.box(left - 8, roll, 104, 11, 5)
            .fillKeep(Paint::down(roll, roll + 11, Ink(0xD9A05A), Ink(0x7A4626)))
            .stroke(kLine, 1.8);
        for (const double end : {left - 11, left + 93})
            p.circle(end + 3, roll + 5.5, 5.5).fillKeep(kLacquer).stroke(kLine, 1.5);
    }
    p.from(kMiddle - 27, top + 60)
        .curve(kMiddle - 25, top + 42, kMiddle + 25, top + 42, kMiddle + 27, top + 60)
        .close();
    p.fillKeep(kIndigo).stroke(kLine, 1.8);
    p.circle(kMiddle, top + 27, 15).fillKeep(Ink(0xF6D2AC)).stroke(kLine, 1.8);
    // The hair's outer curve has both controls 20 points above its ends, so it peaks at three
    // quarters of that, top + 9, and covers the crown of the head at top + 12. The plume drawn
    // last starts from that same peak.
    p.from(kMiddle - 17, top + 24)
        .curve(kMiddle - 15, top + 4, kMiddle + 15, top + 4, kMiddle + 17, top + 24)
        .curve(kMiddle + 8, top + 15, kMiddle - 8, top + 15, kMiddle - 17, top + 24)
        .close();
    p.fillKeep(kLacquer).stroke(kLine, 1.8);
    for (const double eye : {-5.0, 5.0}) p.circle(kMiddle + eye, top + 28, 1.8).fill(kLine);
    p.from(kMiddle, top + 9)
        .curve(kMiddle + 8, top - 2, kMiddle + 18, top + 2, kMiddle + 20, top + 10)
        .stroke(Ink(0xE8453A), 4);
}

void armory(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 130);
    const HouseLook look{Ink(0xD9A23C), Ink(0xF7E2B0), Ink(0xA93A2A), Ink(0xFFE9A8)};
    // Heights add up by hand here: two bases of 12 raise the lower floor to kFoot - 24. A change
    // to one base means changing the foot of everything that stands on it.
    stoneBase(p, kMiddle, kFoot, 124, 12);
    stoneBase(p, kMiddle, kFoot - 12, 104, 12, 24);
    double y = floorWithRoof(p, kMiddle, kFoot - 24, 84, 62, "wow", look, 50);
    // The divine blade floats in its own light above the lower roof.
    y = floorWithRoof(p, kMiddle, y, 52, 50, "o", look, 46);
    finial(p, kMiddle, y + 2, 22);
    // The blade's centre is a fixed height and does not follow `y`, so it has to be moved by hand
    // if the floors grow or shrink. It is painted after both floors and so stays in front of them.
    const double heart = kFoot - 158;
    p.circle(kMiddle, heart, 44)
        .fill(Paint::radial(kMiddle, heart, 44,
                            {{0, Ink(0xFFF8D0, 0.95)}, {0.4, Ink(0xFFD35A, 0.5)}, {1, Ink(0xFFD35A, 0)}}));
    p.from(kMiddle - 5, heart + 12)
        .line(kMiddle - 5, heart - 18)
        .line(kMiddle, heart - 29)
        .line(kMiddle + 5, heart - 18)
        .line(kMiddle + 5, heart + 12)
        .close();
    p.fillKeep(Paint::linear(kMiddle - 5, 0, kMiddle + 5, 0,
                             {{0, Ink(0xFFFFFF)}, {0.5, Ink(0xA8E4F4)}, {1, Ink(0x5AA4C8)}}))
        .stroke(kLine, 1.7);
    // The guard begins 1 point above the blade's lower end and hides it; the grip goes on from the
    // guard's lower edge.
    p.box(kMiddle - 12, heart + 11, 24, 5, 2).fillKeep(kGold).stroke(kLine, 1.5);
    p.box(kMiddle - 2.5, heart + 16, 5, 12, 2).fillKeep(kLacquer).stroke(kLine, 1.5);
    // Smoke rises from a bronze censer.
    p.ellipse(kMiddle, kFoot - 8, 17, 12)
        .fillKeep(Paint::radial(kMiddle - 5, kFoot - 14, 24, {{0, kGold.lighter(0.3)}, {1, kBronzeDark}}))
        .stroke(kLine, 2);
    for (const double side : {-1.0, 1.0}) {
        p.from(kMiddle + side * 12, kFoot).line(kMiddle + side * 15, kFoot + 9).stroke(kLine, 5);
        p.from(kMiddle + side * 14, kFoot - 16)
            .line(kMiddle + side * 18, kFoot - 26)
            .stroke(kBronzeDark, 4.4);
        bannerPole(p, side < 0 ? 22 : 246, kFoot, 108, kGold.darker(0.12), "");
    }
}

void academy(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 130);
    const HouseLook look{kTeal, Ink(0xF2E3BE), Ink(0x6A5A4A), Ink(0xE8D7A0)};
    stoneBase(p, kMiddle, kFoot, 112, 14, 22);
    double y = floorWithRoof(p, kMiddle, kFoot - 14, 92, 56, "wwdww", look, 46);
    // No result is taken from storey(), so `y` is raised by hand in the next line; the 36 there
    // has to equal the height passed here.
    storey(p, kMiddle, y, 42, 36, "ww", look);
    y -= 36;
    p.box(kMiddle - 56, y - 8, 112, 10, 2).fillKeep(Ink(0xCFC0A4)).stroke(kLine, 2);
    // The armillary sphere on the observation deck.
    const double heart = y - 52;
    // The stand is stroked in dark and then again, narrower, in bronze. The ring comes later, and
    // its lowest point, 4 points below the stand's tip, covers the joint.
    p.from(kMiddle - 22, y - 8).line(kMiddle, heart + 34).line(kMiddle + 22, y - 8).stroke(kLine, 7);
    p.from(kMiddle - 22, y - 8).line(kMiddle, heart + 34).line(kMiddle + 22, y - 8).stroke(kBronze, 3.6);
    p.circle(kMiddle, heart, 38)
        .strokeKeep(kLine, 9)
        .stroke(Paint::down(heart - 38, heart + 38, kGold.lighter(0.3), kBronzeDark), 5.4);
    // Two flat ovals, turned about the sphere's centre, read as tilted rings. Their reach of 36
    // keeps them within the outer ring's radius of 38. Without save and restore the turns would
    // add up, and the second oval would stand at -4 degrees.
    for (const double tilt : {-32.0, 28.0}) {
        p.save();
        p.move(kMiddle, heart);
        p.turn(tilt);
        p.ellipse(0, 0, 36, 12).strokeKeep(kLine, 7).stroke(kBronze.lighter(0.15), 3.8);
        p.restore();
    }
    // Comes last so that the globe, with its radius of 11, covers the inner edges of both rings,
    // whose dark outlines reach in to 8.5.
    p.circle(kMiddle, heart, 11)
        .fillKeep(Paint::radial(kMiddle - 4, heart - 4, 15,
                                {{0, Ink(0xE6FBFF)}, {0.5, Ink(0x5AB4D4)}, {1, Ink(0x25607A)}}))
        .stroke(kLine, 1.8);
}

void smithy(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 138);
    const HouseLook look{Ink(0x5A5560), Ink(0xC9A878), Ink(0x5E4030), Ink(0xC98A4A)};
    const Ink brick(0xA85A3E);
    // The chimney of the furnace.
    p.box(206, 40, 42, 190, 3)
        .fillKeep(Paint::linear(206, 0, 248, 0, {{0, brick.lighter(0.2)}, {1, brick.darker(0.4)}}))
        .stroke(kLine, 2.4);
    // Fifteen courses end at y 220, above the shaft's foot at 230. The chimney is set in plain
    // heights rather than from kFoot, so it would stay where it is if kFoot changed.
    for (int row = 0; row < 15; ++row)
        p.from(207, 52 + row * 12).line(247, 52 + row * 12).stroke(kLine.faded(0.35), 1.2);
    p.box(199, 34, 56, 14, 3).fillKeep(brick.darker(0.3)).stroke(kLine, 2.2);
    stoneBase(p, 138, kFoot, 118, 10);
    // The hall comes after the chimney and hides the part that lies behind it. The returned height
    // is dropped, as nothing is stacked on this roof.
    floorWithRoof(p, 134, kFoot - 10, 96, 86, "woo", look, 66);
    // Fire in the open hearth lights the yard.
    p.circle(176, kFoot - 38, 62)
        .fill(Paint::radial(176, kFoot - 38, 62, {{0, Ink(0xFFB03A, 0.75)}, {1, Ink(0xFF7A1A, 0)}}));
    // The glow is spread over the wall first and the mouth of the hearth is painted on top, so the
    // arch keeps a sharp edge. The fire's own gradient is centred just above the sill, which puts
    // the brightest part low.
    p.from(150, kFoot - 10)
        .line(150, kFoot - 42)
        .arc(176, kFoot - 42, 26, 180, 360)
        .line(202, kFoot - 10)
        .close();
    p.fillKeep(Paint::radial(
                   176, kFoot - 14, 46,
                   {{0, Ink(0xFFF6B0)}, {0.35, Ink(0xFFA92A)}, {0.75, Ink(0xD2401A)}, {1, Ink(0x5A1A14)}}))
        .strokeKeep(kLine, 8)
        .stroke(Ink(0x8A8078), 4.6);
    // Anvil and hammer.
    p.from(34, kFoot - 26)
        .curve(52, kFoot - 30, 56, kFoot - 30, 66, kFoot - 30)
        .line(104, kFoot - 30)
        .line(102, kFoot - 18)
        .curve(86, kFoot - 16, 84, kFoot - 10, 92, kFoot + 2)
        .line(56, kFoot + 2)
        .curve(64, kFoot - 10, 62, kFoot - 16, 34, kFoot - 26)
        .close();
    p.fillKeep(Paint::down(kFoot - 30, kFoot, Ink(0xB4BCC6), Ink(0x4A525C))).stroke(kLine, 2.4);
    p.save();
    p.move(84, kFoot - 44);
    p.turn(-28);
    // The handle starts inside the head, which is drawn second and covers that end.
    p.box(-3, -4, 6, 44, 2).fillKeep(Ink(0x9A6A3A)).stroke(kLine, 1.8);
    p.box(-17, -16, 34, 18, 3).fillKeep(Paint::down(-16, 2, Ink(0xD8E0E6), Ink(0x6A747E))).stroke(kLine, 2.2);
    p.restore();
    // The sparks have plain coordinates, 6 to 22 points above the anvil's face at kFoot - 30,
    // which is 242. They do not follow the anvil if it is moved.
    for (const Vec2 spark : {Vec2{112, 232}, {122, 220}, {104, 222}, {126, 236}})
        p.star(spark.x, spark.y, 5, 1.6, 4).fill(Ink(0xFFE27A));
}

void rankArch(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 128, 0.09);
    const Ink stone(0xE2D4B8);
    const HouseLook look{kMoss, stone, Ink(0xB4432E), kGold};
    // A memorial arch with the list of the best, in gold.
    for (const double x : {40.0, 106.0, 194.0, 260.0}) {
        // The inner posts reach 4 points above the upper beam's top at kFoot - 172, the outer ones
        // 6 above the lower beam's at kFoot - 132. The beams are drawn afterwards, across the
        // posts.
        const double high = x > 80 && x < 220 ? 176 : 138;
        p.box(x - 8, kFoot - high, 16, high)
            .fillKeep(
                Paint::linear(x - 8, 0, x + 8, 0, {{0, look.wood.lighter(0.25)}, {1, look.wood.darker(0.4)}}))
            .stroke(kLine, 2);
        p.box(x - 15, kFoot - 24, 30, 24, 3)
            .fillKeep(Paint::down(kFoot - 24, kFoot, stone.lighter(0.3), stone.darker(0.3)))
            .stroke(kLine, 2);
    }
    p.box(30, kFoot - 132, 240, 15)
        .fillKeep(Paint::down(kFoot - 132, kFoot - 117, Ink(0x3A8078), Ink(0x28585E)))
        .stroke(kLine, 2);
    p.box(100, kFoot - 172, 100, 15)
        .fillKeep(Paint::down(kFoot - 172, kFoot - 157, Ink(0x3A8078), Ink(0x28585E)))
        .stroke(kLine, 2);
    for (const double x : {66.0, 234.0}) tiledRoof(p, x, kFoot - 134, 48, 26, 24, look);
    tiledRoof(p, kMiddle, kFoot - 174, 76, 42, 40, look);
    finial(p, kMiddle, kFoot - 220, 20);
    p.box(118, kFoot - 108, 64, 92, 4)
        .fillKeep(Paint::down(kFoot - 108, kFoot - 16, Ink(0x5A6472), Ink(0x2E3642)))
        .strokeKeep(kLine, 5)
        .stroke(kGold, 2.4);
    p.star(kMiddle, kFoot - 92, 11, 4.6, 5).fillKeep(kGold.lighter(0.2)).stroke(kLine, 1.2);
    // Each line of the list is 4 points shorter and a little fainter than the one above it: from
    // 44 wide at 0.95 down to 28 at 0.47. A sixth row would run over the tablet's lower edge at
    // kFoot - 16.
    for (int row = 0; row < 5; ++row)
        p.box(128, kFoot - 74 + row * 11, 44 - row * 4, 5, 2).fill(kGold.faded(0.95 - row * 0.12));
    stoneBase(p, kMiddle, kFoot + 2, 46, 16);
}

void crossGate(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 144);
    const HouseLook look{Ink(0x8A2F3A), Ink(0xE8CFA4), Ink(0x4A3A6A), kGold};
    const Ink stone(0x9A92A4);
    for (const double side : {-1.0, 1.0}) {  // two towers
        const double x = kMiddle + side * 98;
        p.from(x - 38, kFoot).line(x - 30, kFoot - 104).line(x + 30, kFoot - 104).line(x + 38, kFoot).close();
        p.fillKeep(Paint::linear(x - 38, 0, x + 38, 0, {{0, stone.lighter(0.3)}, {1, stone.darker(0.35)}}))
            .stroke(kLine, 2.4);
        for (int row = 1; row < 7; ++row)
            p.from(x - 32 - row, kFoot - 104 + row * 15)
                .line(x + 32 + row, kFoot - 104 + row * 15)
                .stroke(kLine.faded(0.25), 1.2);
        // The small hall's foot is 2 points below the tower's top, so that no seam shows between
        // them.
        floorWithRoof(p, x, kFoot - 102, 28, 32, "w", look, 40);
        pennant(p, x, kFoot - 92, 28, 62, side < 0 ? kIndigo : kJade);
    }
    // Between them the air itself opens.
    p.from(kMiddle - 62, kFoot)
        .line(kMiddle - 62, kFoot - 66)
        .arc(kMiddle, kFoot - 66, 62, 180, 360)
        .line(kMiddle + 62, kFoot)
        .close();
    // The frame also closes the gap to the towers. At the height where the arch begins, the left
    // tower's flank stands near x 85 and the opening's edge at 88; the dark stroke, 12 wide,
    // reaches out to 82.
    p.fillKeep(
         Paint::radial(kMiddle, kFoot - 60, 96,
                       {{0, Ink(0xFFF7E0)}, {0.25, Ink(0xBBA6FF)}, {0.6, Ink(0x6A4AC4)}, {1, Ink(0x2A2260)}}))
        .strokeKeep(kLine, 12)
        .stroke(Paint::down(kFoot - 130, kFoot, kGold.lighter(0.3), kBronzeDark), 7);
    // One pair of curls, repeated at every third of a full turn, makes the whirl. It turns about
    // kFoot - 60, the centre of the light's gradient, so the two have to move together.
    for (const double turn : {0.0, 120.0, 240.0}) {
        p.save();
        p.move(kMiddle, kFoot - 60);
        p.turn(turn);
        p.from(6, 0).curve(26, -6, 40, 12, 24, 34).stroke(Ink(0xFFFFFF, 0.7), 3);
        p.from(2, 6).curve(16, 16, 14, 30, 0, 38).stroke(Ink(0xD8C8FF, 0.5), 2.4);
        p.restore();
    }
    stoneBase(p, kMiddle, kFoot + 6, 76, 9);
}

void postStation(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 128);
    const HouseLook look{kIndigo, Ink(0xF2E0B4), Ink(0x9A6238), kGold};
    // The hall is centred on 134 rather than on kMiddle, which leaves room on the right for the
    // tower around x 250.
    stoneBase(p, 134, kFoot, 104, 10);
    const double y = floorWithRoof(p, 134, kFoot - 10, 86, 66, "wdw", look, 56);
    finial(p, 134, y + 2, 20);
    // A great letter under the gable, and the pigeons' tower.
    const double lx = 134, ly = kFoot - 104;
    p.box(lx - 28, ly - 18, 56, 36, 3)
        .fillKeep(Paint::down(ly - 18, ly + 18, Ink(0xFFF8E2), Ink(0xE9D0A0)))
        .stroke(kLine, 2.2);
    p.from(lx - 27, ly - 17).line(lx, ly + 5).line(lx + 27, ly - 17).stroke(kLine, 2);
    // The seal covers the tip of the flap, which ends 1 point below the seal's centre.
    p.circle(lx, ly + 4, 7).fillKeep(kLacquer.lighter(0.1)).stroke(kLine, 1.6);
    // The post runs 4 points up into the box, which is drawn after it and hides its end.
    p.box(246, kFoot - 108, 9, 110).fillKeep(Ink(0x9A6A3E)).stroke(kLine, 2);
    p.box(222, kFoot - 148, 56, 44, 3)
        .fillKeep(Paint::down(kFoot - 148, kFoot - 104, Ink(0xE2B478), Ink(0xA87440)))
        .stroke(kLine, 2.2);
    for (const double x : {238.0, 262.0})
        p.circle(x, kFoot - 124, 8).fillKeep(Ink(0x3A241C)).stroke(kLine, 1.4);
    tiledRoof(p, 250, kFoot - 144, 42, 28, 18, look);
    const double bird = kFoot - 176;
    // The pigeon's parts take their height from `bird`, but their x values are fixed, so moving it
    // sideways means changing them all.
    p.ellipse(254, bird, 11, 7.5).fillKeep(Ink(0xFFFFFF)).stroke(kLine, 1.7);
    p.circle(264, bird - 8, 5.4).fillKeep(Ink(0xFFFFFF)).stroke(kLine, 1.7);
    p.from(269, bird - 8).line(275, bird - 6).line(269, bird - 5).close();
    p.fill(Ink(0xF0A03A));
    p.from(244, bird - 1).line(232, bird - 4).line(234, bird + 4).close();
    p.fillKeep(Ink(0xDDE6EE)).stroke(kLine, 1.4);
}

void heroTemple(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 146);
    const HouseLook look{Ink(0x2F6E9A), Ink(0xF6E6C0), Ink(0xB03A2C), kGold};
    stoneBase(p, kMiddle, kFoot, 140, 12);
    stoneBase(p, kMiddle, kFoot - 12, 122, 12, 34);
    double y = floorWithRoof(p, kMiddle, kFoot - 24, 102, 60, "wwoww", look, 44);
    y = floorWithRoof(p, kMiddle, y, 74, 30, "wwwww", look, 54);
    // `side` is both place and choice: 0 gives the tall ornament in the middle, -1 and 1 the
    // shorter pair 32 points off.
    for (const double side : {-1.0, 0.0, 1.0}) finial(p, kMiddle + side * 32, y + 3, side == 0 ? 26 : 15);
    for (const double side : {-1.0, 1.0}) {
        guardian(p, kMiddle + side * 62, kFoot + 7, 46, -side);
        p.box(kMiddle + side * 124 - 5, kFoot - 52, 10, 56, 2).fillKeep(Ink(0xD8CCB4)).stroke(kLine, 1.8);
        p.circle(kMiddle + side * 124, kFoot - 62, 20)
            .fill(Paint::radial(kMiddle + side * 124, kFoot - 62, 20,
                                {{0, Ink(0xFFE9A0, 0.95)}, {1, Ink(0xFFB040, 0)}}));
        // `side` only places the flame on its post. The offsets of the outline are not multiplied
        // by it, so both flames have the same shape, whereas the lions are mirrored.
        p.from(kMiddle + side * 124 - 8, kFoot - 52)
            .curve(kMiddle + side * 124 - 11, kFoot - 68, kMiddle + side * 124, kFoot - 66,
                   kMiddle + side * 124, kFoot - 80)
            .curve(kMiddle + side * 124 + 9, kFoot - 68, kMiddle + side * 124 + 9, kFoot - 60,
                   kMiddle + side * 124 + 8, kFoot - 52)
            .close();
        p.fillKeep(Paint::down(kFoot - 80, kFoot - 52, Ink(0xFFF0A0), Ink(0xF2762A))).stroke(kLine, 1.4);
    }
}

void soulHall(Painter& p) {
    groundShadow(p, kMiddle, kFoot, 128);
    const HouseLook look{Ink(0x574A86), Ink(0xC8BFD8), Ink(0x3F3566), Ink(0xC9B8F2)};
    stoneBase(p, kMiddle, kFoot, 110, 14, 24);
    double y = floorWithRoof(p, kMiddle, kFoot - 14, 86, 66, "wow", look, 54);
    // The level that would carry a next floor becomes the base of the fire: disc, glow and flame
    // all follow it, so a taller hall lifts them too.
    const double top = y;
    // A spirit flame burns where a second roof would be.
    p.ellipse(kMiddle, top + 2, 30, 9)
        .fillKeep(Paint::down(top - 8, top + 10, Ink(0xC9B8F2), Ink(0x574A86)))
        .stroke(kLine, 2);
    const double heart = top - 34;
    p.circle(kMiddle, heart, 62)
        .fill(Paint::radial(kMiddle, heart, 62, {{0, Ink(0xC8A8FF, 0.75)}, {1, Ink(0x8A5AF2, 0)}}));
    // The outline climbs to its tip at heart - 58, drops to a second tongue at heart - 30 and
    // closes round the bottom. Its lowest controls are at heart + 34, which equals `top`, so the
    // flame ends on the disc and not below it.
    p.from(kMiddle - 24, heart + 18)
        .curve(kMiddle - 38, heart - 22, kMiddle - 4, heart - 22, kMiddle - 6, heart - 58)
        .curve(kMiddle + 14, heart - 40, kMiddle + 8, heart - 26, kMiddle + 16, heart - 30)
        .curve(kMiddle + 36, heart - 6, kMiddle + 28, heart + 14, kMiddle + 22, heart + 20)
        .curve(kMiddle + 10, heart + 34, kMiddle - 14, heart + 34, kMiddle - 24, heart + 18)
        .close();
    p.fillKeep(Paint::linear(0, heart - 58, 0, heart + 34,
                             {{0, Ink(0xB08AFF)}, {0.5, Ink(0x7FD4FF)}, {1, Ink(0xF4FBFF)}}))
        .stroke(Ink(0x3A2A78), 2.2);
    p.circle(kMiddle, heart + 12, 9).fill(Ink(0xFFFFFF, 0.9));
    for (const double x : {-104.0, -66.0, 66.0, 104.0}) {
        const double lx = kMiddle + x, ly = kFoot - 70;
        // The glow goes first and fades to nothing at its radius of 20; the small globe is then
        // painted over its bright middle.
        p.circle(lx, ly, 20)
            .fill(Paint::radial(lx, ly, 20, {{0, Ink(0x9AD8FF, 0.8)}, {1, Ink(0x9AD8FF, 0)}}));
        p.ellipse(lx, ly, 8, 10)
            .fillKeep(Paint::radial(lx, ly, 11, {{0, Ink(0xF4FFFF)}, {1, Ink(0x6A9AE8)}}))
            .stroke(kLine, 1.5);
    }
}

// The painters count on this size, as kMiddle is half its width. A new building needs a painter
// above and a row below, with this same size if it is drawn around kMiddle and kFoot.
constexpr Size kSize{300, 290};
/// They stand 18 points above their lower edge.
const Places registered = {
    {"city/pub", kSize, pub},
    {"city/mausoleum", kSize, mausoleum},
    {"city/world", kSize, worldGate},
    {"city/trial", kSize, trialGround},
    {"city/dolls", kSize, dollStall},
    {"city/arena", kSize, arena},
    {"city/shop", kSize, shop},
    {"city/atlas", kSize, atlasLibrary},
    {"city/armory", kSize, armory},
    {"city/academy", kSize, academy},
    {"city/smithy", kSize, smithy},
    {"city/ranks", kSize, rankArch},
    {"city/crossserver", kSize, crossGate},
    {"city/post", kSize, postStation},
    {"city/temple", kSize, heroTemple},
    {"city/souls", kSize, soulHall},
};

}  // namespace

}  // namespace art
