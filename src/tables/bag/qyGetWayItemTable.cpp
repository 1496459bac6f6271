/*
 * Keeps, for each award id, the list of places that give it, sorted by kind. Campaign drops go
 * straight to the list, one entry for each level and difficulty, while other places are first
 * looked up so that a kind appears once.
 */
#include "tables/bag/qyGetWayItemTable.h"

#include "tables/campaign/qyForceSetTable.h"

const std::vector<qyItemWay>& qyGetWayItemTable::getWays(int awardId) const {
    // Returned by reference, so the empty list has to outlive the call.
    static const std::vector<qyItemWay> nowhere;
    const auto found = itemWays_.find(awardId);
    return found == itemWays_.end() ? nowhere : found->second;
}

void qyGetWayItemTable::addItem(const qyForceSetRecord& level) {
    // levelType is the highest difficulty that the level offers, so the lower ones are walked as
    // well.
    for (int difficulty = 1; difficulty <= static_cast<int>(level.levelType); ++difficulty) {
        const auto levelType = static_cast<ELevelType>(difficulty);
        if (levelType == ELevelType::Normal && !level.isGeneral()) continue;
        const auto* drops = g_ForceLevelAwardTable.getRecord(level.mode(levelType).awardItemList);
        if (!drops) continue;
        for (const auto& drop : drops->awardList()) {
            add(drop.awardId,
                {EItemGetWayType::GetWay_ForceAward, difficulty, level.forceId, level.id, drop.awardType});
        }
    }
}

void qyGetWayItemTable::addItemNewWaysShop(int awardId, EItemGetWayType way, ECommonAwardType awardType) {
    if (!std::ranges::count(getWays(awardId), way, &qyItemWay::wayType))
        add(awardId, {way, 0, 0, 0, awardType});
}

void qyGetWayItemTable::add(int awardId, const qyItemWay& way) {
    auto& ways = itemWays_[awardId];
    // Inserting behind the last entry of the same kind keeps the list sorted and leaves equal
    // kinds in the order they came.
    ways.insert(std::ranges::upper_bound(ways, way.wayType, {}, &qyItemWay::wayType), way);
}
