/*
 * Ties the tavern's pools and published rates to their data, checks the one against the other, and
 * registers the pools as a source of what they give. The check works out each published hero's
 * rate anew from the weights of the draw, and reports the row if the two differ or the hero is
 * unknown.
 */
#include "tables/common/DesignData.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/tavern/qyBarPoolTable.h"
#include "tables/tavern/qyBarProbabilityDetailTable.h"

TABLE(g_BarPoolCountryTable, "tavern/barPoolCountry");
TABLE(g_BarPoolFriendTable, "tavern/barPoolFriend");
TABLE(g_BarPoolNormalTable, "tavern/barPoolNormal");
TABLE(g_BarProbabilityDetailTable, "tavern/barProbabilityDetail");

namespace {

const qyBarPoolTable* const kPools[] = {&g_BarPoolNormalTable, &g_BarPoolFriendTable, &g_BarPoolCountryTable};

/// In percent, of what the usual draw may give; from the country pool only one country's heroes come.
double drawnRate(EBarTab tab, const qyHeroRecord& hero) {
    // Only the country tab narrows the rows; elsewhere the empty country makes isOf accept each of
    // them.
    const auto country = tab == EBarTab::Country ? hero.country : ECountryType{};
    double weight = 0, all = 0;
    // The tab is taken for the pool of the same number. Time has no pool of its own, so barPool
    // answers with the normal one.
    for (const qyBarPoolRecord& row : barPool(static_cast<EBarType>(tab)).records()) {
        if (row.poolType != EBarPoolType::Usual || !row.isOf(country)) continue;
        // Things count here as well, since they take their share of the draws.
        all += row.weight;
        // A hero may fill several rows, so their weights add up: 30 and 20 out of 1000 make 5
        // percent.
        if (row.type == ECommonAwardType::Hero && row.id == hero.id) weight += row.weight;
    }
    return all > 0 ? 100 * weight / all : 0;
}

void checkPublishedRates() {
    // Just over half of a hundredth, so a rate rounded to two decimals passes: 1.234 published as
    // 1.23 is off by 0.004.
    constexpr double kRounding = 0.0051;
    for (const auto& rate : g_BarProbabilityDetailTable.records()) {
        const qyHeroRecord* hero = g_HeroTable.getRecord(rate.heroId);
        if (!hero || std::abs(drawnRate(rate.barType, *hero) - rate.probability) > kRounding)
            reportRow(&g_BarProbabilityDetailTable, rate.heroId, "the hero is drawn at another rate");
    }
}

}  // namespace

CHECKS() {
    for (const qyBarPoolTable* pool : kPools) {
        Rows(*pool, &qyBarPoolRecord::id).needAwards([](const qyBarPoolRecord& row) {
            return std::vector{row.award()};
        });
    }
    checkPublishedRates();
}

WAYS() {
    for (const qyBarPoolTable* pool : kPools) {
        for (const qyBarPoolRecord& row : pool->records())
            g_GetWayItemTable.addItemNewWaysShop(row.id, EItemGetWayType::GetWay_Pub, row.type);
    }
}
