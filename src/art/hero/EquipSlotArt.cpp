/*
 * Paints the empty equipment slots, all with one frame and ring and each with a sign chosen by its
 * number.
 */
#include "art/Palette.h"
#include "art/Pictures.h"

namespace art {

namespace {

/// An empty slot bears the sign of what belongs there.
void emptySlot(Painter& p, const Subject& subject) {
    using namespace palette;
    constexpr std::array kSigns = {"兵", "骑", "镫", "袍", "书", "宝"};
    const double side = p.width();
    p.box(3, 3, side - 6, side - 6, 10)
        .fillKeep(Paint::down(0, side, kInk, kWoodDark))
        .stroke(kBronzeDark, 4);
    p.circle(side / 2, side / 2, side * 0.36).stroke(kBronze.faded(0.3), 2);
    // Slots count from 1 and the table from 0, so slot 3 takes entry 2. Numbers outside 1 to 6
    // take the nearest end.
    p.write(kSigns[static_cast<std::size_t>(std::clamp(subject.number, 1, 6) - 1)], side / 2, side / 2,
            {.size = side * 0.42, .fill = kBronze.faded(0.7)});
}

const Pictures registered = {{"image/hero/slot_*", {110, 110}, emptySlot}};

}  // namespace

}  // namespace art
