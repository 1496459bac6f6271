/*
 * Paints icons that recur on many screens, each around the origin, with y growing downwards. The
 * table at the end gives each feature's name its painter and, where needed, an ink. Larger motifs
 * such as the crown, the cup and the scroll are borrowed from shared painters and placed by
 * position and size, while the rest is drawn here shape by shape, the rear ones first.
 */
#include "art/home/FeatureIcons.h"

// What many screens have in their corners: each means the same everywhere.
namespace art {

namespace {

using namespace palette;

/// An opened codex.
void rules(Painter& p, Ink) {
    p.from(0, -18).curve(-12, -30, -32, -30, -42, -24).line(-42, 26).curve(-30, 20, -12, 20, 0, 32).close();
    contour(p, Paint::linear(-42, 0, 0, 0, {{0, kCream}, {1, kPaperDark}}), 3);
    p.from(0, -18).curve(12, -30, 32, -30, 42, -24).line(42, 26).curve(30, 20, 12, 20, 0, 32).close();
    contour(p, Paint::linear(0, 0, 42, 0, {{0, kPaperDark}, {1, kCream}}), 3);
    // The side is a factor of 1 or -1 on x, so one set of numbers writes the lines of both pages.
    for (const double side : {-1.0, 1.0}) {
        for (const double y : {-12.0, -2.0, 8.0})
            p.from(side * 9, y + 3)
                .curve(side * 18, y - 3, side * 27, y - 3, side * 34, y)
                .stroke(kBrown.darker(0.2), 3);
    }
    p.from(24, -28).line(24, -8).line(29, -13).line(34, -8).line(34, -27).close();
    contour(p, kRed, 2);
}

/// Three steps, and a crown for who stands on the highest.
void ranking(Painter& p, Ink) {
    struct Step {
        double x, top;
        Ink ink;
        const char* place;
    };
    // The highest step comes last because it is 28 wide and overlaps its neighbours by 1 on either
    // side. Its top at -4 makes it 42 high, against 30 and 23.
    for (const Step& step :
         {Step{-27, 8, kSteel, "2"}, Step{27, 15, Ink(0xD08A4A), "3"}, Step{0, -4, kYellow, "1"}}) {
        p.box(step.x - 14, step.top, 28, 38 - step.top, 3);
        contour(p, metal(step.top, 38, step.ink), 3);
        p.write(step.place, step.x, (step.top + 38) / 2,
                {.size = 20, .fill = kCream, .edge = kOutline, .edgeWidth = 2.6});
    }
    // The crown's band ends at 32 in its own measure, so at 0.62 it reaches about 20 below its
    // centre and rests on the step's top at -4.
    at(p, 0, -24, 0.62, 0, crown, kYellow);
}

void report(Painter& p, Ink) {
    at(p, 0, 0, 1.22, 0, scroll, kIndigo);
    at(p, 0, 0, 0.62, 0, blade, kRed);
    // The second blade is the first one mirrored. Without the restore the flip would stay on for
    // whatever is painted next.
    p.save();
    p.scale(-1, 1);
    at(p, 0, 0, 0.62, 0, blade, kRed);
    p.restore();
}

void achievement(Painter& p, Ink) {
    goldenCup(p);
    p.star(0, -15, 13, 5.5, 5);
    contour(p, kRed, 2);
}

/// A flag on a summit.
void firstClear(Painter& p, Ink) {
    p.from(-42, 38).line(-12, -6).line(0, 8).line(12, -2).line(42, 38).close();
    contour(p, Paint::down(-6, 38, Ink(0xA8C8D8), Ink(0x44687E)), 3);
    // The snow shares the peak and the notch with the mountain's outline, so these points must
    // move together.
    p.polygon({{-12, -6}, {-21, 7}, {-12, 4}, {-5, 11}, {0, 8}}).fill(kCream);
    p.from(-12, -4).line(-12, -42).strokeKeep(kOutline, 7).stroke(kBrown.lighter(0.3), 3);
    p.from(-9, -41).line(24, -32).line(-9, -20).close();
    contour(p, kRed, 2.8);
    p.star(22, 20, 15, 6.5, 5);
    contour(p, kYellow, 2.6);
}

/// A star in its place among others.
void starSeat(Painter& p, Ink) {
    p.circle(0, 0, 39);
    contour(p, Paint::radial(0, -8, 46, {{0, Ink(0x5A74C8)}, {1, Ink(0x1E2858)}}), 3);
    p.from(-27, 12).line(-8, -26).line(22, -18).line(24, 14).line(-27, 12).stroke(kCream.faded(0.5), 2);
    // The dots sit on the corners of the line above; a corner moved there has to be moved here.
    for (const auto& [x, y] : {std::pair{-27.0, 12.0}, {-8.0, -26.0}, {22.0, -18.0}, {24.0, 14.0}})
        p.circle(x, y, 4).fill(kCream);
    p.star(0, 2, 20, 8.5, 5);
    contour(p, kYellow, 2.6);
}

void portrait(Painter& p, Ink) {
    p.box(-31, -39, 62, 78, 6);
    contour(p, metal(-39, 39, kYellow), 3);
    p.box(-24, -32, 48, 64, 3);
    contour(p, Paint::down(-32, 32, Ink(0x5FA0B8), Ink(0x244A60)), 2.2);
    // The clip keeps the figure inside the inner frame, and the restore lifts it again.
    p.save();
    p.box(-24, -32, 48, 64, 3).clip();
    person(p, 0, 12, 1, kRed, Ink(0x33242A));
    p.restore();
}

const FeatureIcons registered = {
    {"rules", rules},           {"ranking", ranking},   {"report", report},  {"achievement", achievement},
    {"firstclear", firstClear}, {"starseat", starSeat}, {"atlas", portrait}, {"roster", book, kBlue},
};

}  // namespace

}  // namespace art
