#pragma once
#include <string>

#include "tables/campaign/CampaignEnums.h"
#include "tables/city/Buildings.h"

struct qyFunctionUnlockRecord;

/// Which features are open to the player. Nothing is kept: a feature opens the moment its condition is met.
/// gamelogic/city/lockTips.h also tells the player why not.
namespace qyFunHelper {

bool isLockNoTip(EFuncType function);
/// What opens a feature, "玩家达到26级开启"; empty once it is open.
std::string lockOf(EFuncType function);
/// Of the feature behind a building of the city.
bool isBuildingLockNoTip(EBuildingType building);

/// The locked feature to which a link leads ("trial_5": the trials), or null where the way is open.
const qyFunctionUnlockRecord* lockBehindLink(std::string_view link);

/// The next feature that a player level will open, or null.
const qyFunctionUnlockRecord* getNextFunction();

struct FoughtLevel {
    ELevelType levelType{};
    int levelId = 0;
};
/// The feature that has just been opened by the player's level or by the campaign level just fought, or null.
const qyFunctionUnlockRecord* getCurNewFunction(bool levelUp, const std::optional<FoughtLevel>& fought);

}  // namespace qyFunHelper
