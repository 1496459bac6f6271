#include "tables/bag/qyGetWayItemTable.h"

#include "tables/campaign/qyForceSetTable.h"

const std::vector<qyItemWay>& qyGetWayItemTable::getWays(int awardId) const {
    static const std::vector<qyItemWay> nowhere;
    const auto found = itemWays_.find(awardId);
    return found == itemWays_.end() ? nowhere : found->second;
}

void qyGetWayItemTable::addItem(const qyForceSetRecord& level) {
    for (int difficulty = 1; difficulty <= static_cast<int>(level.levelType); ++difficulty) {
        const auto levelType = static_cast<ELevelType>(difficulty);
        if (levelType == ELevelType::Normal && !level.isGeneral()) continue;
        const auto* drops = g_ForceLevelAwardTable.getRecord(level.mode(levelType).awardItemList);
        if (!drops) continue;
        for (const auto& drop : drops->awardList()) {
            itemWays_[drop.awardId].push_back(
                {EItemGetWayType::GetWay_ForceAward, difficulty, level.forceId, level.id, drop.awardType});
        }
    }
}

void qyGetWayItemTable::addItemNewWaysShop(int awardId, EItemGetWayType way, ECommonAwardType awardType) {
    auto& ways = itemWays_[awardId];
    if (std::ranges::count(ways, way, &qyItemWay::wayType)) return;
    ways.push_back({way, 0, 0, 0, awardType});
}
