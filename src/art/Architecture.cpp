/*
 * Draws buildings and their trimmings as filled and outlined shapes, in coordinates where y grows
 * downwards, so a top lies at foot minus height. floorWithRoof joins storey and tiledRoof and
 * hands back the foot for the next floor, while storey picks a private helper by the letters of
 * `bays`. Shapes painted later cover earlier ones, so the order of calls decides what lies in
 * front. The Keep variants of fill and stroke leave the path in place for the call that follows.
 */
#include "art/Architecture.h"

#include <algorithm>
#include <cmath>

namespace art {

namespace {

using namespace palette;

// Outline of the pieces that take no HouseLook, such as the terrace and the lantern. It equals the
// default of HouseLook::line but does not follow a look with a lighter line.
constexpr Ink kLine{0x33241F};
constexpr Ink kLamplight{0xFFDf8E};

void lattice(Painter& p, double x, double y, double width, double height, const HouseLook& look) {
    p.box(x, y, width, height, 1.5)
        .fillKeep(Paint::down(y, y + height, kLamplight, Ink(0xF3AE55)))
        .stroke(look.wood.darker(0.45), 1.8);
    // Cells are about 6 wide and 8 high, at least two each way so that a bar is drawn in both
    // directions. A window 40 by 40 gets 6 by 5 cells, hence 5 upright and 4 level bars, gathered
    // in one path and stroked together.
    const int across = std::max(2, static_cast<int>(width / 6)),
              down = std::max(2, static_cast<int>(height / 8));
    for (int i = 1; i < across; ++i)
        p.from(x + width * i / across, y + 1).line(x + width * i / across, y + height - 1);
    for (int i = 1; i < down; ++i)
        p.from(x + 1, y + height * i / down).line(x + width - 1, y + height * i / down);
    p.stroke(look.wood.darker(0.4).faded(0.75), 1);
}

void door(Painter& p, double x, double y, double width, double height, const HouseLook& look) {
    for (const double half : {0.0, 0.5}) {
        const double left = x + width * half;
        p.box(left, y, width / 2, height)
            .fillKeep(Paint::down(y, y + height, look.wood.darker(0.1), look.wood.darker(0.42)))
            .stroke(look.line, 1.4);
        // 0.08 + 0.34 leaves another 0.08 of a leaf that is 0.5 wide, which centres the window in
        // it.
        lattice(p, left + width * 0.08, y + height * 0.1, width * 0.34, height * 0.42, look);
    }
    for (const double side : {-1.0, 1.0})
        p.circle(x + width / 2 + side * width * 0.07, y + height * 0.66, 1.5).fill(look.trim);
}

void openHall(Painter& p, double x, double y, double width, double height, const HouseLook& look) {
    p.box(x, y, width, height)
        .fill(Paint::radial(x + width / 2, y + height * 0.75, std::max(width, height),
                            {{0, Ink(0xF7B860)}, {0.35, Ink(0x8A4A2A)}, {1, Ink(0x3A211C)}}));
    // A fringe of wood under the beam.
    p.from(x, y)
        .line(x + width, y)
        .line(x + width, y + height * 0.24)
        .curve(x + width * 0.92, y + height * 0.1, x + width * 0.8, y + height * 0.1, x + width * 0.72, y + 4)
        .line(x + width * 0.28, y + 4)
        .curve(x + width * 0.2, y + height * 0.1, x + width * 0.08, y + height * 0.1, x, y + height * 0.24)
        .close();
    p.fill(look.wood.darker(0.2));
}

void curtain(Painter& p, double x, double y, double width, double height, const HouseLook& look) {
    openHall(p, x, y, width, height, look);
    for (const double side : {0.0, 1.0}) {
        // `way` points inwards from each edge, so one outline serves both drapes. At a width of 60
        // each covers 27 at the top, leaving a gap of 6 through which the hall shows, and 7.2 at
        // the bottom.
        const double edge = x + width * side, way = side == 0 ? 1 : -1;
        p.from(edge, y)
            .line(edge + way * width * 0.45, y)
            .curve(edge + way * width * 0.36, y + height * 0.4, edge + way * width * 0.14, y + height * 0.5,
                   edge + way * width * 0.12, y + height)
            .line(edge, y + height)
            .close();
        p.fillKeep(Paint::down(y, y + height, kLacquer.lighter(0.12), kLacquerDark)).stroke(look.line, 1);
    }
}

}  // namespace

void tiledRoof(Painter& p, double x, double eave, double half, double rise, double ridge,
               const HouseLook& look) {
    // The smaller share wins, so a steep but narrow roof does not curl too far. Half 100 and rise
    // 60 give lift = min(18, 14) = 14 and thick = 5.4, which puts the corners 19.4 above the eave.
    const double lift = std::min(rise * 0.3, half * 0.14), top = eave - rise,
                 thick = std::max(3.0, rise * 0.09);
    // Goes on from the current point, so the ridge line must come first. The left side is written
    // out below in reverse, because the outline climbs there from corner to ridge; a change to
    // these numbers has to be made there too.
    const auto side = [&](double way) {  // from the ridge down to the upturned corner
        p.curve(x + way * (ridge + (half - ridge) * 0.16), eave - rise * 0.42, x + way * half * 0.78,
                eave - rise * 0.16, x + way * half, eave - lift - thick);
    };
    // The dark underside, seen where the corners swing up.
    p.from(x - half, eave - lift - thick)
        .curve(x - half * 0.8, eave + thick, x - half * 0.6, eave + thick, x - half * 0.4, eave + thick)
        .line(x + half * 0.4, eave + thick)
        .curve(x + half * 0.6, eave + thick, x + half * 0.8, eave + thick, x + half, eave - lift - thick)
        .close();
    p.fillKeep(look.tiles.darker(0.62)).stroke(look.line, 2);

    p.from(x - ridge, top).line(x + ridge, top);
    side(1);
    p.curve(x + half * 0.8, eave, x + half * 0.6, eave, x + half * 0.4, eave)
        .line(x - half * 0.4, eave)
        .curve(x - half * 0.6, eave, x - half * 0.8, eave, x - half, eave - lift - thick)
        .curve(x - half * 0.78, eave - rise * 0.16, x - ridge - (half - ridge) * 0.16, eave - rise * 0.42,
               x - ridge, top)
        .close();
    p.save();
    p.fillKeep(
         Paint::linear(0, top, 0, eave,
                       {{0, look.tiles.lighter(0.3)}, {0.45, look.tiles}, {1, look.tiles.darker(0.25)}}))
        .strokeKeep(look.line, 2.2);
    // strokeKeep has left the outline in place to serve as the clip. It holds the ribs, which run
    // to 1 below the eave, and the box of light inside the tiles. restore lifts it again for the
    // eave and the ridge, which reach beyond.
    p.clip();
    // Ribs of round tiles run down, each lit on its left.
    const int ribs = std::max(5, static_cast<int>(half / 5.5));
    // The 2 * ribs + 1 ribs fan out from the ridge: with ridge 50 and half 100 the one at part 0.5
    // starts 25 from the middle and ends 49.5 from it. The dark line goes first, then the lit one
    // beside it.
    for (int rib = -ribs; rib <= ribs; ++rib) {
        const double part = static_cast<double>(rib) / ribs;
        for (const double light : {0.0, 1.0}) {
            const double shift = light * -1.6;
            p.from(x + part * ridge + shift, top)
                .curve(x + part * (ridge + (half - ridge) * 0.2) + shift, eave - rise * 0.45,
                       x + part * half * 0.86 + shift, eave - rise * 0.2, x + part * half * 0.99 + shift,
                       eave + 1);
            p.stroke(light > 0 ? look.tiles.lighter(0.4).faded(0.5) : look.tiles.darker(0.5).faded(0.8), 1.2);
        }
    }
    // Warm light from the upper left.
    p.box(x - half, top, half * 2, rise + thick)
        .fill(Paint::linear(x - half, 0, x + half, 0,
                            {{0, Ink(0xFFE2A8, 0.26)}, {0.5, Ink(0xFFE2A8, 0)}, {1, Ink(0x1A2030, 0.22)}}));
    p.restore();

    // The gilded eave and the ridge with its upturned ends.
    p.from(x - half * 0.97, eave - lift - thick * 0.2)
        .curve(x - half * 0.8, eave + thick * 0.5, x - half * 0.6, eave + thick * 0.5, x - half * 0.4,
               eave + thick * 0.5)
        .line(x + half * 0.4, eave + thick * 0.5)
        .curve(x + half * 0.6, eave + thick * 0.5, x + half * 0.8, eave + thick * 0.5, x + half * 0.97,
               eave - lift - thick * 0.2);
    p.stroke(look.trim.darker(0.1), std::max(1.6, thick * 0.42));
    // The tips end 1.9 ridgeHigh above `top`, so the roof stands higher than `rise`: a rise of 60
    // gives ridgeHigh 7.2 and tips 13.7 above the ridge line.
    const double ridgeHigh = std::max(4.0, rise * 0.12);
    p.from(x - ridge - ridgeHigh * 0.9, top - ridgeHigh * 1.9)
        .curve(x - ridge - ridgeHigh * 0.3, top - ridgeHigh * 0.8, x - ridge, top - ridgeHigh * 0.75,
               x - ridge * 0.6, top - ridgeHigh * 0.7)
        .line(x + ridge * 0.6, top - ridgeHigh * 0.7)
        .curve(x + ridge, top - ridgeHigh * 0.75, x + ridge + ridgeHigh * 0.3, top - ridgeHigh * 0.8,
               x + ridge + ridgeHigh * 0.9, top - ridgeHigh * 1.9)
        .line(x + ridge + ridgeHigh * 0.6, top + ridgeHigh * 0.45)
        .line(x - ridge - ridgeHigh * 0.6, top + ridgeHigh * 0.45)
        .close();
    p.fillKeep(Paint::down(top - ridgeHigh, top + ridgeHigh * 0.4, look.tiles.lighter(0.35),
                           look.tiles.darker(0.35)))
        .stroke(look.line, 1.8);
}

// Painted from back to front: wall, furnishing, pillars, beam. The pillars hide the sides of the
// bays, and the beam hides the tops of the pillars.
void storey(Painter& p, double x, double foot, double half, double high, std::string_view bays,
            const HouseLook& look) {
    const double top = foot - high, beam = high * 0.17;
    p.box(x - half, top, half * 2, high)
        .fillKeep(Paint::linear(0, top, 0, foot,
                                {{0, look.wall.darker(0.5)}, {0.3, look.wall.darker(0.08)}, {1, look.wall}}))
        .stroke(look.line, 2);
    // Empty `bays` count as one here, which avoids a division by zero; the wall then gets a single
    // pillar at its left end.
    const double bay = half * 2 / static_cast<double>(std::max<std::size_t>(bays.size(), 1));
    // Half 60 gives pillars 4.5 wide, half 120 the limit of 8. The clamp of their positions below
    // needs a wall no narrower than one pillar, so `half` must be at least 1.5.
    const double post = std::clamp(half * 0.075, 3.0, 8.0);
    for (std::size_t i = 0; i < bays.size(); ++i) {
        // Half a pillar is left free on each side. With half 60 and "wdw" a bay is 40 wide and its
        // opening 35.5.
        const double left = x - half + bay * static_cast<double>(i) + post * 0.5, width = bay - post,
                     from = top + beam, room = high - beam;
        switch (bays[i]) {
            case 'w':
                lattice(p, left + width * 0.08, from + room * 0.12, width * 0.84, room * 0.58, look);
                break;
            case 'd':
                door(p, left, from, width, room, look);
                break;
            case 'o':
                openHall(p, left, from, width, room, look);
                break;
            case 'c':
                curtain(p, left, from, width, room, look);
                break;
            default:
                break;
        }
    }
    // One pillar more than there are bays. The clamp moves the outer two inwards, so they end
    // flush with the wall.
    for (std::size_t i = 0; i <= bays.size(); ++i) {
        const double at =
            std::clamp(x - half + bay * static_cast<double>(i), x - half + post / 2, x + half - post / 2);
        p.box(at - post / 2, top, post, high)
            .fillKeep(
                Paint::linear(at - post / 2, 0, at + post / 2, 0,
                              {{0, look.wood.lighter(0.22)}, {0.4, look.wood}, {1, look.wood.darker(0.45)}}))
            .stroke(look.line, 1.2);
    }
    // The painted beam with its brackets.
    p.box(x - half - 2, top, half * 2 + 4, beam)
        .fillKeep(Paint::down(top, top + beam, Ink(0x2F6A66), Ink(0x214A52)))
        .stroke(look.line, 1.2);
    // Each bracket sits in the middle of an equal share: half 60 gives 6 of them 20 apart, the
    // first 10 from the left end.
    const int brackets = std::max(3, static_cast<int>(half / 9));
    for (int i = 0; i < brackets; ++i) {
        const double at = x - half + half * 2 * (i + 0.5) / brackets;
        p.box(at - 2.4, top + beam * 0.2, 4.8, beam * 0.6, 1)
            .fill(i % 2 == 0 ? look.trim : kLacquer.lighter(0.15));
    }
}

void stoneBase(Painter& p, double x, double foot, double half, double high, double stairs) {
    const double top = foot - high;
    const Ink stone(0xCFC0A4);
    p.box(x - half, top, half * 2, high, 2)
        .fillKeep(Paint::down(top, foot, stone.lighter(0.25), stone.darker(0.32)))
        .stroke(kLine, 2);
    for (double at = x - half + 14; at < x + half - 6; at += 22)
        p.from(at, top + high * 0.38).line(at, foot - 2).stroke(stone.darker(0.45).faded(0.6), 1.2);
    p.from(x - half + 2, top + high * 0.34).line(x + half - 2, top + high * 0.34);
    p.stroke(stone.darker(0.4).faded(0.7), 1.4);
    if (stairs <= 0) return;
    constexpr int kSteps = 4;
    for (int step = 0; step < kSteps; ++step) {
        // The steps share high + 7, so the flight ends 7 below the foot, in front of the terrace.
        // `stairs` is half the width of the top step: with stairs 20 and high 17 the steps are 6
        // high and 40, 46, 52 and 58 wide.
        const double y = top + (high + 7) * step / kSteps, wide = stairs + step * 3;
        p.box(x - wide, y, wide * 2, (high + 7) / kSteps)
            .fillKeep(Paint::down(y, y + high / kSteps, stone.lighter(0.5), stone.darker(0.12)))
            .stroke(kLine.faded(0.75), 1.2);
    }
}

double floorWithRoof(Painter& p, double x, double foot, double half, double high, std::string_view bays,
                     const HouseLook& look, double rise) {
    storey(p, x, foot, half, high, bays, look);
    // The eave drops a tenth of the rise below the top of the wall and hides the join. With foot
    // 0, high 50 and rise 30 it lies at -47 and the ridge at -77; the answer, -75, sinks the next
    // floor 2 into this roof. Draw from the bottom floor up.
    const double eave = foot - high + rise * 0.1;
    tiledRoof(p, x, eave, half * 1.3 + 8, rise, half * 0.62, look);
    return eave - rise + 2;
}

// Stem, ball and spike overlap a little, so no gap shows between them. The tip ends 1.35 sizes
// above the foot: 27 for a size of 20.
void finial(Painter& p, double x, double foot, double size, Ink metal) {
    p.box(x - size * 0.16, foot - size * 0.5, size * 0.32, size * 0.5)
        .fillKeep(metal.darker(0.25))
        .stroke(kLine, 1.4);
    p.circle(x, foot - size * 0.62, size * 0.3)
        .fillKeep(Paint::radial(x - size * 0.1, foot - size * 0.75, size * 0.5,
                                {{0, metal.lighter(0.6)}, {1, metal.darker(0.2)}}))
        .stroke(kLine, 1.4);
    p.from(x - size * 0.1, foot - size * 0.88)
        .line(x, foot - size * 1.35)
        .line(x + size * 0.1, foot - size * 0.88)
        .close();
    p.fillKeep(metal).stroke(kLine, 1);
}

void lantern(Painter& p, double x, double top, double size) {
    p.from(x, top).line(x, top + size * 0.25).stroke(kLine, 1.2);
    const double y = top + size * 0.62;
    p.circle(x, y, size * 0.95)
        .fill(Paint::radial(x, y, size * 0.95, {{0, Ink(0xFFB050, 0.5)}, {1, Ink(0xFFB050, 0)}}));
    p.ellipse(x, y, size * 0.44, size * 0.36)
        .fillKeep(Paint::radial(x - size * 0.08, y, size * 0.5,
                                {{0, Ink(0xFFE08A)}, {0.45, Ink(0xF2603A)}, {1, Ink(0xB0261F)}}))
        .stroke(kLine, 1.3);
    for (const double rib : {-0.2, 0.2})
        p.from(x + size * rib, y - size * 0.32)
            .curve(x + size * rib * 1.6, y - size * 0.1, x + size * rib * 1.6, y + size * 0.1, x + size * rib,
                   y + size * 0.32)
            .stroke(Ink(0x8A1E1A, 0.6), 1);
    // The upper cap covers the place where the cord meets the body.
    for (const double cap : {-0.4, 0.3})
        p.box(x - size * 0.2, y + size * cap, size * 0.4, size * 0.11, 1).fillKeep(kGold).stroke(kLine, 0.9);
    p.from(x, y + size * 0.42).line(x, y + size * 0.78).stroke(Ink(0xE8A040), 1.8);
}

void pennant(Painter& p, double x, double top, double width, double high, Ink cloth) {
    p.from(x - width / 2, top)
        .line(x + width / 2, top)
        .line(x + width / 2, top + high * 0.78)
        .line(x, top + high)
        .line(x - width / 2, top + high * 0.78)
        .close();
    // Both strokes follow the same path: the gold one, 0.9 wide, leaves 0.75 of the dark one
    // showing on either side.
    p.fillKeep(Paint::linear(x - width / 2, 0, x + width / 2, 0,
                             {{0, cloth.lighter(0.18)}, {0.45, cloth}, {1, cloth.darker(0.3)}}))
        .strokeKeep(kLine, 2.4)
        .stroke(kGold, 0.9);
}

void bannerPole(Painter& p, double x, double foot, double high, Ink cloth, std::string_view letter) {
    p.from(x, foot).line(x, foot - high).strokeKeep(kLine, 5).stroke(Ink(0x8A5A34), 2.6);
    p.circle(x, foot - high - 2, 3.6).fillKeep(kGold).stroke(kLine, 1.2);
    // The cloth grows with the pole: high 100 gives 30 by 52. The middle of its lower edge lies 8
    // higher, which cuts the swallowtail.
    const double top = foot - high + 6, wide = high * 0.3, long_ = high * 0.52;
    p.from(x + 2, top)
        .curve(x + wide * 0.4, top - 5, x + wide * 0.7, top + 5, x + wide, top)
        .line(x + wide * 0.94, top + long_)
        .line(x + wide * 0.5, top + long_ - 8)
        .line(x + 2, top + long_)
        .close();
    p.fillKeep(Paint::linear(x, 0, x + wide, 0,
                             {{0, cloth.darker(0.2)}, {0.4, cloth.lighter(0.12)}, {1, cloth.darker(0.12)}}))
        .stroke(kLine, 1.8);
    if (!letter.empty())
        p.write(letter, x + wide * 0.5, top + long_ * 0.4, {wide * 0.72, Ink(0xFFF0C8), kLine, 1.2, true, 0});
}

void groundShadow(Painter& p, double x, double y, double half, double depth) {
    p.save();
    // Moving before scaling keeps x and y unscaled. The unit circle then becomes an ellipse and
    // its gradient is squashed with it: half 50 at the default depth reaches 6 above and below y.
    p.move(x, y);
    p.scale(half, half * depth);
    p.circle(0, 0, 1).fill(
        Paint::radial(0, 0, 1, {{0, Ink(0x2A1C18, 0.55)}, {0.7, Ink(0x2A1C18, 0.3)}, {1, Ink(0x2A1C18, 0)}}));
    p.restore();
}

}  // namespace art
