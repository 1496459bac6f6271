#include "protocol/world/WorldRules.h"

#include "tables/world/WorldSettings.h"

namespace {

const Value& raisePrices() { return m_kWorldBaseCfg["task"]["addRateCost"]; }

/// The last one stays when the list is used up.
int stepOf(const Value& steps, int taken) {
    const int last = static_cast<int>(steps.size()) - 1;
    return last < 0 ? 0 : steps[std::clamp(taken, 0, last)].integer();
}

}  // namespace

int mostTaskRaises() { return static_cast<int>(raisePrices().size()); }

int priceOfTaskRaises(int raises) {
    int price = 0;
    for (int raise = 0; raise < raises; ++raise) price += raisePrices()[raise].integer();
    return price;
}

Bribe nextBribe(const WorldInfo::BgzClue& clue) {
    const Value& steps = m_kWorldBaseCfg["special"]["bgzAnswer"];
    return {stepOf(steps["foodCost"], clue.BribeCount), stepOf(steps["hitRate"], clue.BribeCount)};
}
