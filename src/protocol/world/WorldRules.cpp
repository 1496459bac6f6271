#include "protocol/world/WorldRules.h"

#include "protocol/records/GrowthRecords.h"
#include "tables/tech/qyTechTable.h"
#include "tables/world/WorldSettings.h"
#include "tables/world/qyWorldNodeTable.h"

namespace {

const Value& raisePrices() { return m_kWorldBaseCfg["task"]["addRateCost"]; }

/// The last one stays when the list is used up.
int stepOf(const Value& steps, int taken) {
    const int last = static_cast<int>(steps.size()) - 1;
    return last < 0 ? 0 : steps[std::clamp(taken, 0, last)].integer();
}

}  // namespace

double yieldOf(const qyWorldNodeRecord& node, const std::vector<TechEntry>& techs) {
    const auto tech = std::ranges::find(techs, node.resTechId, &TechEntry::TechId);
    const int level = tech == techs.end() ? 0 : tech->Level;
    const double share = 1 + g_TechTable.getOrEmpty(node.resTechId).bonuses[0].at(level);
    return std::round(node.resOut.awardCount * share * 100) / 100;
}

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
