#include "protocol/world/WorldRules.h"

#include "protocol/records/GrowthRecords.h"
#include "tables/tech/qyTechTable.h"
#include "tables/world/WorldSettings.h"
#include "tables/world/qyWorldNodeTable.h"
#include "tables/world/qyWorldTaskTable.h"

namespace {

const Value& raisePrices() { return m_kWorldBaseCfg["task"]["addRateCost"]; }

/// The last one stays when the list is used up.
int stepOf(const Value& steps, int taken) {
    const int last = static_cast<int>(steps.size()) - 1;
    return last < 0 ? 0 : steps[std::clamp(taken, 0, last)].integer();
}

}  // namespace

Blessing blessingOf(const qyWorldNodeRecord& node, const std::vector<int>& openPlaces) {
    constexpr double kReach = 500;  // on the map's picture
    Blessing blessing;
    for (const qyWorldNodeRecord* domain : g_WorldNodeTable.getWorldNodeList()) {
        const double away = std::hypot(domain->pixelX - node.pixelX, domain->pixelY - node.pixelY);
        if (away > kReach || !std::ranges::count(openPlaces, domain->id)) continue;
        blessing.yield += domain->addRatio;
        blessing.ease += domain->decreaseFight;
    }
    return blessing;
}

double yieldOf(const qyWorldNodeRecord& node, const std::vector<TechEntry>& techs,
               const std::vector<int>& openPlaces) {
    const auto tech = std::ranges::find(techs, node.resTechId, &TechEntry::TechId);
    const int level = tech == techs.end() ? 0 : tech->Level;
    const double share =
        1 + g_TechTable.getOrEmpty(node.resTechId).bonuses[0].at(level) + blessingOf(node, openPlaces).yield;
    return std::round(node.resOut.awardCount * share * 100) / 100;
}

double strengthNeededAt(const qyWorldNodeRecord& node, const std::vector<int>& openPlaces) {
    const double needed = g_WorldTaskTable.getOrEmpty(node.taskId).needFightValue;
    return std::round(needed * (1 - blessingOf(node, openPlaces).ease));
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
