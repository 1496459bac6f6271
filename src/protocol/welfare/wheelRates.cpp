/*
 * Turns a wheel's slots into chances in percent. Both overloads hand their own weight function to
 * one template, which gives won slots nothing and scales the others to 100 together.
 */
#include "protocol/welfare/wheelRates.h"

#include <numeric>

#include "tables/artifact/qyActArtifactWheelPoolTable.h"

namespace {

template <class Weight>
std::vector<double> rates(const std::vector<ArtifactWheel::Slot>& slots, Weight weightOf) {
    std::vector<double> rates;
    for (const auto& slot : slots) rates.push_back(slot.isWon() ? 0 : weightOf(slot));
    const double total = std::accumulate(rates.begin(), rates.end(), 0.0);
    // Weights 1 and 3 beside a won slot become 25, 75 and 0. With every slot won the total is 0,
    // and the guard avoids dividing by it.
    for (double& rate : rates) rate *= total > 0 ? 100 / total : 0;
    return rates;
}

}  // namespace

std::vector<double> wheelRates(const ArtifactWheel& wheel) {
    return rates(wheel.SlotList, [](const ArtifactWheel::Slot& slot) {
        // What has no weight may come all the same.
        return std::max(g_ActArtifactWheelPoolTable.getWeight(slot.Index, slot.AwardItem), 1);
    });
}

std::vector<double> wheelRates(const WishTurntable& wheel) {
    return rates(wheel.SlotList, [](const ArtifactWheel::Slot&) { return 1.0; });
}
