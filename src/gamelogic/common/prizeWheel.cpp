/*
 * Does the reckoning for a wheel of eight sectors of 45 degrees: which slot a rotation points to,
 * where in a slot to stop, and which slot to light.
 */
#include "gamelogic/common/prizeWheel.h"

#include "base/text/qyLanguage.h"
#include "base/util/qyUtil.h"
#include "gamelogic/common/awardsText.h"

namespace prizeWheel {

void light(Parts& wheel, int lit) {
    constexpr int kDim = 240, kBright = 255;
    for (int place = 0; place < kSlots; ++place)
        wheel.part(slotName(place) + ".icon").setOpacity(place == lit ? kBright : kDim);
}

int placeAt(float rotation) {
    // fmod keeps the sign, so a turn backwards needs 360 added below: -10 becomes 350, and 350 /
    // 45 gives place 7.
    const float angle = std::fmod(rotation, 360.0F);
    return static_cast<int>(angle < 0 ? angle + 360 : angle) / kSector;
}

double anywhereIn(int place) {
    constexpr int kFromEdge = 3;
    // Keeps three degrees from both edges: place 2 spans 90 to 135 and draws between 93 and 132.
    return qyUtil::random(kSector * place + kFromEdge, kSector * (place + 1) - kFromEdge);
}

int placeOf(const std::vector<ArtifactWheel::Slot>& slots, int index) {
    const auto slot = std::ranges::find(slots, index, &ArtifactWheel::Slot::Index);
    return slot == slots.end() ? 0 : static_cast<int>(slot - slots.begin());
}

std::string askForNewAwards(const Award& price) {
    constexpr int kForNothing = 10369, kForPrice = 27326;
    return price.awardCount == 0 ? getStringTable(kForNothing) : formatText(kForPrice, awardsText({price}));
}

}  // namespace prizeWheel
