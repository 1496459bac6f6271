/*
 * Computes yields, needed strength and prices on the world map from the design tables and the
 * player's progress. The blessing of nearby god domains feeds both the yield of resource points
 * and the strength that tasks ask for, so a change to it moves both.
 */
#include "protocol/world/WorldRules.h"

#include <numeric>

#include "protocol/records/GrowthRecords.h"
#include "tables/tech/qyTechTable.h"
#include "tables/world/WorldSettings.h"
#include "tables/world/qyWorldNodeTable.h"
#include "tables/world/qyWorldTaskTable.h"

namespace {

const std::vector<int>& raisePrices() { return m_kWorldBaseCfg.task.addRateCost; }

}  // namespace

Blessing blessingOf(const qyWorldNodeRecord& node, const std::vector<int>& openPlaces) {
    constexpr double kReach = 500;  // on the map's picture
    Blessing blessing;
    for (const qyWorldNodeRecord* domain : g_WorldNodeTable.getWorldNodeList()) {
        const double away = std::hypot(domain->pixelX - node.pixelX, domain->pixelY - node.pixelY);
        // A domain exactly 500 away still counts, and so does the node itself if it is an open
        // domain, being 0 away. Several blessings add up without a cap.
        if (away > kReach || !std::ranges::count(openPlaces, domain->id)) continue;
        blessing.yield += domain->addRatio;
        blessing.ease += domain->decreaseFight;
    }
    return blessing;
}

double yieldOf(const qyWorldNodeRecord& node, const std::vector<TechEntry>& techs,
               const std::vector<int>& openPlaces) {
    const auto tech = std::ranges::find(techs, node.resTechId, &TechEntry::TechId);
    // A tech that isn't in the list counts as level 0.
    const int level = tech == techs.end() ? 0 : tech->Level;
    const double share =
        1 + g_TechTable.getOrEmpty(node.resTechId).bonuses[0].at(level) + blessingOf(node, openPlaces).yield;
    // The shares are added, not multiplied: 100 with a tech bonus of 0.05 and a blessing of 0.1
    // gives 115. The result keeps two decimals.
    return std::round(node.resOut.awardCount * share * 100) / 100;
}

double strengthNeededAt(const qyWorldNodeRecord& node, const std::vector<int>& openPlaces) {
    const double needed = g_WorldTaskTable.getOrEmpty(node.taskId).needFightValue;
    return std::round(needed * (1 - blessingOf(node, openPlaces).ease));
}

int mostTaskRaises() { return static_cast<int>(raisePrices().size()); }

std::vector<Award> priceOfTaskTeam(const qyWorldTaskRecord& task, int raises) {
    // Raises are paid one after the other: prices of 10, 20 and 30 make 30 for two raises. A
    // negative count is lifted to 0, since a view can't take fewer than none, and a count beyond
    // the list pays for the whole list.
    const auto paid = raisePrices() | std::views::take(std::max(raises, 0));
    return {{ECommonAwardType::Food, 0, task.needFood},
            {ECommonAwardType::Diamond, 0, std::accumulate(paid.begin(), paid.end(), 0)}};
}

Bribe nextBribe(const WorldInfo::BgzClue& clue) {
    const WorldSettings::Clue& steps = m_kWorldBaseCfg.special.bgzAnswer;
    return {stepAt(steps.foodCost, clue.BribeCount), stepAt(steps.hitRate, clue.BribeCount)};
}
