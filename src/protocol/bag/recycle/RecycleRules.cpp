/*
 * Finds what a set of gems can be composed to, and reads from the common settings at which level
 * and for how many diamonds growth can be passed on. Gems and outcomes are matched by the type of
 * their first main attribute.
 */
#include "protocol/bag/recycle/RecycleRules.h"

#include <set>

#include "tables/bag/qyItemTable.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"

int gemLevelOf(int templateId) { return g_ItemTable.getOrEmpty(templateId).subType; }

namespace {

/// Each kind of gem raises another attribute.
EAttrType attributeOf(const qyItemRecord& gem) {
    return gem.mainAttrList.empty() ? EAttrType() : gem.mainAttrList.front().AttrType;
}

}  // namespace

std::vector<const xkGemsComposeRecord*> gemsComposedOf(const std::vector<int>& gems) {
    if (gems.empty()) return {};
    std::set<EAttrType> attributes;
    for (const int gem : gems) attributes.insert(attributeOf(g_ItemTable.getOrEmpty(gem)));

    // The first gem speaks for the level of all. The upper bound keeps gems of the highest level
    // on the last step.
    const int level = std::clamp(gemLevelOf(gems.front()), 1, static_cast<int>(EGemType::MaxNum) - 1);
    std::vector<const xkGemsComposeRecord*> outcomes;
    for (const xkGemsComposeRecord* row : g_GemsComposeTable.getRecordBylevel(level)) {
        const qyItemRecord* gem = g_ItemTable.getRecord(row->templateId);
        // erase succeeds once for each attribute, so three gems of two kinds give at most two
        // outcomes.
        if (gem && attributes.erase(attributeOf(*gem)) > 0) outcomes.push_back(row);
    }
    return outcomes;
}

int inheritanceLevel() { return qyDataConfig::m_kCommonCfg.chuangong.needLevel; }

int inheritanceCost(int vipLevel) {
    const auto& costs = qyDataConfig::m_kCommonCfg.chuangong.cost;
    // Both ends of a VIP range belong to it, and the first range that fits decides.
    const auto own = std::ranges::find_if(
        costs, [=](const auto& cost) { return cost.minVip <= vipLevel && vipLevel <= cost.maxVip; });
    return own == costs.end() ? 0 : own->costNum;
}
