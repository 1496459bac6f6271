#include "art/Pictures.h"
#include "art/Things.h"

namespace art {

namespace {

/// From what is to what will be.
void stepArrow(Painter& p, const Subject&) {
    p.polygon({{3, 13}, {24, 13}, {24, 3}, {45, 18}, {24, 33}, {24, 23}, {3, 23}});
    contour(p, Paint::down(3, 33, Ink(0xC8F5A0), Ink(0x3FA52E)), 2);
}

const Pictures registered = {{"image/hero/step_arrow.png", {48, 36}, stepArrow}};

}  // namespace

}  // namespace art
