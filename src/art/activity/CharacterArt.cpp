/*
 * Paints the subject's name in gold on a red diamond, for paths that begin with the registered
 * pattern.
 */
#include "art/Pictures.h"
#include "art/Things.h"

namespace art {

namespace {

/// A written character to collect, on a slip of red paper.
void character(Painter& p, const Subject& subject) {
    const double w = p.width(), h = p.height();
    p.box(0, 0, w, h).fill(Paint::radial(w / 2, h / 2, w * 0.8, {{0, Ink(0xF3D9A0)}, {1, Ink(0xB9803C)}}));
    // The corners stay 6% from the edges, which leaves room for the golden stroke of 3%.
    p.polygon({{static_cast<float>(w * 0.5), static_cast<float>(h * 0.06)},
               {static_cast<float>(w * 0.94), static_cast<float>(h * 0.5)},
               {static_cast<float>(w * 0.5), static_cast<float>(h * 0.94)},
               {static_cast<float>(w * 0.06), static_cast<float>(h * 0.5)}})
        .fillKeep(palette::kLacquer)
        .stroke(palette::kGold, w * 0.03);
    // The name is "" when nobody told it, and the diamond then stays blank.
    p.write(subject.name, w * 0.5, h * 0.5, {w * 0.42, palette::kGold, palette::kInk, 1});
}

const Pictures registered = {{"image/icon/item/204300*", {100, 100}, character}};

}  // namespace

}  // namespace art
