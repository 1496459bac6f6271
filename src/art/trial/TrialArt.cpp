/*
 * Paints a thing on a coloured disc, both picked from one table by the subject's number.
 */
#include "art/Pictures.h"
#include "art/Things.h"

namespace art {

namespace {

struct Degree {
    Ink ground;
    Thing thing;
    Ink ink;
};
const Degree kDegrees[] = {
    {Ink(0x4E9A56), boots, Ink(0x8A6A3C)},  {Ink(0x3E78B4), blade, Ink(0x9AB8D0)},
    {Ink(0x8650A8), helmet, Ink(0x6A7AA0)}, {Ink(0xE08A34), armor, Ink(0xB05A2A)},
    {Ink(0xC2402E), token, Ink(0xE0A040)},  {Ink(0x3A3038), seal, Ink(0xC23A30)},
};

/// The medal of a difficulty, the darker the harder.
void degree(Painter& p, const Subject& subject) {
    const int last = static_cast<int>(std::size(kDegrees));
    // Numbers count from 1: 1 takes the first row and 6 the last. Others are clamped, so 0 gives
    // row 1 and 9 gives row 6.
    const Degree& look = kDegrees[std::clamp(subject.number, 1, last) - 1];
    onDisc(p, look.ground, look.thing, look.ink);
}

const Pictures registered = {{"image/trial/degree_*", {100, 100}, degree}};

}  // namespace

}  // namespace art
