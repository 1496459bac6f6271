/*
 * Turns a seed into a repeatable number and paints soft spots that fade out towards the rim, for
 * the city's painters to share.
 */
#include "art/city/CityLight.h"

namespace art {

double chance(int seed) {
    const double wave = std::sin(seed * 127.1 + 31.7) * 43758.5453;
    return wave - std::floor(wave);
}

void blob(Painter& p, double x, double y, double wide, double high, Ink ink) {
    p.save();
    p.move(x, y);
    p.scale(wide, high);
    p.circle(0, 0, 1).fill(Paint::radial(0, 0, 1, {{0, ink}, {0.55, ink.faded(0.55)}, {1, ink.faded(0)}}));
    p.restore();
}

}  // namespace art
