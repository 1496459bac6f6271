/*
 * Ties the tower's tables and settings to their data, checks their awards and buffs, and registers
 * where its awards come from. It also holds the parser for card pools, which fills the types of a
 * turn-brand row, the list of all that such a row may hide, which both the check and the
 * registration use, and the price of turning a card.
 */
#include "tables/common/DesignData.h"
#include "tables/common/stepAt.h"
#include "tables/tower/TowerSettings.h"
#include "tables/tower/qyPataAwardBaseTable.h"
#include "tables/tower/qyPataBuffBaseTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/tower/qyPataMatchBossTable.h"
#include "tables/tower/qyPataScoreAwardTable.h"
#include "tables/tower/qyPataTurnBrandAwardTable.h"

TABLE(g_PataLayerBaseTable, "tower/pataLayerBase");
TABLE(g_PataMatchBossTable, "tower/pataMatchBoss");
TABLE(g_PataScoreAwardTable, "tower/pataScoreAward");
TABLE(g_PataTurnBrandAwardTable, "tower/pataTurnBrandAward");
TABLE(g_PataAwardBaseTable, "tower/pataAwardBase");
TABLE(g_PataBuffBaseTable, "tower/pataBuffBase");
SETTINGS(kPataCommonTable, "tower/pataCommon");

CHECKS() {
    Rows(g_PataScoreAwardTable, &qyScoreAwardRecord::score).needAwards(&qyScoreAwardRecord::awardList);
    Rows(g_PataTurnBrandAwardTable, &qyPataTurnBrandAwardRecord::level)
        .needAwards(&qyPataTurnBrandAwardRecord::awards);
    Rows(g_PataAwardBaseTable, &qyPataAwardBaseRecord::layer)
        .needAwards(&qyPataAwardBaseRecord::baseAwardList);
    // An offer's cost is a single award, wrapped in a list so that it passes through the same
    // check as the others.
    Rows(g_PataBuffBaseTable, &qyPataBuffBaseRecord::buffId)
        .need("buff", isBuff, &qyPataBuffBaseRecord::buffId)
        .needAwards([](const auto& offer) { return std::vector{offer.cost}; });
}

// Layer awards, score awards and cards are registered as three separate ways, so an item found in
// several of them is added under each.
WAYS() {
    addWays(EItemGetWayType::GetWay_Pata, g_PataAwardBaseTable, &qyPataAwardBaseRecord::baseAwardList);
    addWays(EItemGetWayType::GetWay_PataJiFen, g_PataScoreAwardTable, &qyScoreAwardRecord::awardList);
    addWays(EItemGetWayType::GetWay_PataDiaoluo, g_PataTurnBrandAwardTable,
            &qyPataTurnBrandAwardRecord::awards);
}

bool readCell(std::string_view cell, std::vector<qyPataCardAward>& into) {
    Value list;
    // Calls the overload for a Value, not itself; its result is passed on unchanged after the
    // entries are converted.
    const bool sensible = readCell(cell, list);
    // Drops what the vector held, so that reading into it again does not pile up entries.
    into.clear();
    // The award and its chance share one entry, with the chance in the fourth place, index 3.
    for (const Value& entry : list.items()) into.push_back({readAward(entry), entry[3].integer()});
    return sensible;
}

std::vector<Award> qyPataTurnBrandAwardRecord::awards() const {
    std::vector<Award> all;
    for (const auto& pool : types) {
        for (const qyPataCardAward& entry : pool) {
            // The same award may lie in several of the six pools; it is kept at its first place.
            if (!std::ranges::count(all, entry.award)) all.push_back(entry.award);
        }
    }
    return all;
}

int pataCardPrice(int layer, int turned) {
    // The division drops the remainder, so the price rises every ten layers: once the step up to
    // layer 9, twice from 10 to 19. A step of 50 costs 150 on layer 25.
    return stepAt(kPataCommonTable.randAwardDiamond, turned) * (1 + layer / 10);
}
