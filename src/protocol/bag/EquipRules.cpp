/*
 * Works out what improving equipment costs and how far its refining gets. CLevel is the refining
 * level and CExp the progress within it; refineAnew() lets neither the equipment's own Level nor
 * the table's end be passed. Experience is summed as double and brought back into int range by
 * boundedExp().
 */
#include "protocol/bag/EquipRules.h"

#include "protocol/hero/GrowthRules.h"
#include "tables/bag/qyEquipQualityUpgradeTable.h"
#include "tables/bag/qyEquipUpStarTable.h"
#include "tables/bag/qyItemTable.h"

namespace {

EItemQuality columnOf(const EquipEntry& equip) {
    return upgradeColumnOf(g_ItemTable.getOrEmpty(equip.TemplateId));
}

int expOfRefineLevel(const EquipEntry& equip, int level) {
    return g_EquipCuilianUpgradeTable.getRecordbyQuality(level, columnOf(equip)).value_or(0);
}

bool isLastRefineLevel(int level) { return !g_EquipCuilianUpgradeTable.getRecord(level + 1); }

// From 2 to 5 this adds what levels 2, 3 and 4 take; it is 0 when `from` isn't below `to`.
double expBetween(const EquipEntry& equip, int from, int to) {
    double exp = 0;
    for (int level = from; level < to && !isLastRefineLevel(level); ++level)
        exp += expOfRefineLevel(equip, level);
    return exp;
}

/// So little that two of them add up within an int, and more than any level takes.
int boundedExp(double exp) { return static_cast<int>(std::clamp(exp, 0.0, 1e9)); }

}  // namespace

// From level 3 to 6 the costs of 3, 4 and 5 add up; a level without a cost adds nothing.
Award equipLevelsCost(const EquipEntry& equip, int toLevel) {
    Award gold{ECommonAwardType::Gold};
    for (int level = equip.Level; level < toLevel; ++level)
        gold.awardCount += equipLevelCost(equip.TemplateId, level).value_or(0);
    return gold;
}

std::vector<Award> equipStarCosts(const qyEquipUpStarRecord& star) {
    return {{ECommonAwardType::Item, kStarStone, star.upStarStone}, {ECommonAwardType::Gold, 0, star.gold}};
}

std::vector<Award> equipQualityCosts(const EquipEntry& equip) {
    constexpr std::size_t kMostCosts = 4;
    const int line = g_ItemTable.getOrEmpty(equip.TemplateId).qualityUpgradeId;
    const auto* step = g_EquipQualityUpgradeTable.getRecord(line, equip.Quality);
    // An empty list means that no step is possible, not that it is free.
    if (line == 0 || !step || equip.Quality >= EItemQuality::Black) return {};
    std::vector<Award> costs{{ECommonAwardType::EquipFrag, equip.TemplateId, step->frag}};
    std::ranges::copy(step->item, std::back_inserter(costs));
    // The fragments come first, so the cut takes from the end of the step's items.
    costs.resize(std::min(costs.size(), kMostCosts));
    return costs;
}

Refining refiningOf(const EquipEntry& equip) {
    return {equip.CLevel, boundedExp(equip.CExp), expOfRefineLevel(equip, equip.CLevel)};
}

// Leaves the equipment unchanged, unlike refineAnew().
Refining refinedBy(const EquipEntry& equip, double exp) {
    const Refining reached = g_EquipCuilianUpgradeTable.getCanUpgradeLevel(
        equip.CLevel, boundedExp(equip.CExp), boundedExp(exp), columnOf(equip), equip.Level);
    const int needed = expOfRefineLevel(equip, reached.level);
    // Progress is held at what the level takes, so it can't show more than full.
    return {reached.level, std::min(reached.exp, needed), needed};
}

double refiningWorth(const EquipEntry& equip) {
    // At the last level CExp leads nowhere and doesn't count.
    return expBetween(equip, 0, equip.CLevel) + (isLastRefineLevel(equip.CLevel) ? 0 : equip.CExp);
}

double refiningMissing(const EquipEntry& equip) {
    return std::max(expBetween(equip, equip.CLevel, equip.Level) - equip.CExp, 0.0);
}

// Spends `exp` from refining level 0 upwards and returns what is left over. If the levels take
// 100, 200 and 300, then 350 reaches level 2 with 50 in it and returns 0; with an equipment Level
// of 1 it stops at level 1, filled with 200, and returns 50.
double refineAnew(EquipEntry& equip, double exp) {
    for (equip.CLevel = 0; equip.CLevel < equip.Level && !isLastRefineLevel(equip.CLevel); ++equip.CLevel) {
        const int needed = expOfRefineLevel(equip, equip.CLevel);
        if (exp < needed) break;
        exp -= needed;
    }
    equip.CExp = isLastRefineLevel(equip.CLevel)
                     ? 0
                     : std::min(boundedExp(exp), expOfRefineLevel(equip, equip.CLevel));
    return exp - equip.CExp;
}

double equipStarChance(const EquipEntry& equip) {
    const qyEquipUpStarRecord& star = g_EquipUpStarTable.getOrEmpty(equip.Star);
    // In percent: enough luck makes success certain, whatever the rate.
    return equip.SLucky >= star.luckyValue ? 100 : toNumber(star.rate);
}

bool isLinkedToNext(const std::vector<EquipEntry::Hole>& holes, int hole) {
    // The holes form a ring, so the last is followed by the first. Both places are checked against
    // the size before they are read, as the list may be shorter than the ring.
    const auto one = static_cast<std::size_t>(hole), next = (one + 1) % kGemHoles;
    return std::max(one, next) < holes.size() && holes[one].TemplateId != 0 && holes[next].TemplateId != 0 &&
           holes[one].GemShape == holes[next].GemShape;
}

// Ten for each pair, until the ring is closed and it jumps to 100.
int pairBonusPercent(int pairs) { return pairs >= kGemHoles ? 100 : 10 * pairs; }
