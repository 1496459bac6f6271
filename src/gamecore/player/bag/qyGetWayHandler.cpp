/*
 * Lists the ways to get an item or hero and marks those open to the player. A way through a
 * campaign level is judged by the player's progress, any other by the building or feature that
 * kLocks names for it. getWays runs each row of the table through getPassedValue and sorts by the
 * outcome. Nothing is cached, so progress made since the last call shows up in the next.
 */
#include "gamecore/player/bag/qyGetWayHandler.h"

#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/city/qyFunctionUnlockTable.h"

namespace {

/// The building or feature that closes a way as long as it is locked. Other ways are always open.
const std::map<EItemGetWayType, std::variant<EBuildingType, EFuncType>> kLocks = {
    {EItemGetWayType::GetWay_ShopNormal, EBuildingType::Shop},
    {EItemGetWayType::GetWay_ShopShenMi, EBuildingType::Shop},
    {EItemGetWayType::GetWay_ShopHonor, EBuildingType::Shop},
    {EItemGetWayType::GetWay_ShopEquipSoul, EBuildingType::Shop},
    {EItemGetWayType::GetWay_ShopLegion, EBuildingType::Shop},
    {EItemGetWayType::GetWay_ShopExploit, EBuildingType::Shop},
    {EItemGetWayType::GetWay_Trial, EBuildingType::Trial},
    {EItemGetWayType::GetWay_Yuanzheng, EFuncType::Bgz},
    {EItemGetWayType::GetWay_YuanzhengJiFen, EFuncType::Bgz},
    {EItemGetWayType::GetWay_Pata, EFuncType::Pata},
    {EItemGetWayType::GetWay_PataJiFen, EFuncType::Pata},
    {EItemGetWayType::GetWay_PataDiaoluo, EFuncType::Pata},
    {EItemGetWayType::GetWay_WorldNode, EBuildingType::World},
    {EItemGetWayType::GetWay_WorldTask, EBuildingType::World},
    {EItemGetWayType::GetWay_ArtifactWheel, EFuncType::Artifact},
};

// The two overloads let std::visit in getPassedValue pick the right check from the type held in
// the variant.
bool isLocked(EBuildingType building) { return qyFunHelper::isBuildingLockNoTip(building); }
bool isLocked(EFuncType function) { return qyFunHelper::isLockNoTip(function); }

/// The chapter that opens a harder difficulty must be won in the easier one.
bool isDifficultyOpen(ELevelType levelType) {
    if (levelType == ELevelType::Normal) return true;
    const bool elite = levelType == ELevelType::Elite;
    const auto* record =
        g_FunctionUnlockTable.getRecord(elite ? EFuncType::EliteLevel : EFuncType::NightmareLevel);
    // Without an unlock row the difficulty counts as open. Otherwise requireForce names the
    // chapter to win one difficulty lower: if it is 5 for Elite, the boss of chapter 5 must be
    // beaten in Normal, and for Nightmare the Elite one.
    return !record || g_Self->kWarPathHandler->isBossLevelPass(elite ? ELevelType::Normal : ELevelType::Elite,
                                                               record->requireForce);
}

// The player's next chapter and level count as reached, since both comparisons include equality.
// The chapter must also be visible and the difficulty open, because curForceId starts at 1 even in
// a difficulty that is still closed.
bool isLevelReached(const qyItemWay& way) {
    const auto levelType = static_cast<ELevelType>(way.levelType);
    const auto& campaign = *g_Self->kWarPathHandler;
    const qyLevelMode& mode = campaign.levelMode(levelType);
    return way.forceId <= mode.curForceId && way.levelId <= mode.curLevelId &&
           campaign.isVisibleForce(levelType, way.forceId) && isDifficultyOpen(levelType);
}

}  // namespace

bool qyGetWayHandler::getPassedValue(const qyItemWay& way) const {
    // Must come before the lookup: this type has no entry in kLocks and would otherwise pass as
    // open whatever the player's progress.
    if (way.wayType == EItemGetWayType::GetWay_ForceAward) return isLevelReached(way);
    const auto lock = kLocks.find(way.wayType);
    return lock == kLocks.end() || !std::visit([](auto locked) { return isLocked(locked); }, lock->second);
}

std::vector<qyGetWayHandler::Way> qyGetWayHandler::getWays(int awardId) const {
    std::vector<Way> ways;
    for (const qyItemWay& way : g_GetWayItemTable.getWays(awardId))
        ways.push_back({way, getPassedValue(way)});
    // False sorts before true, so passedValue is negated to bring open ways to the front. Within
    // each half the type of way decides, then chapter, level and difficulty.
    std::ranges::stable_sort(ways, {}, [](const Way& way) {
        return std::tuple(!way.passedValue, way.wayType, way.forceId, way.levelId, way.levelType);
    });
    return ways;
}
