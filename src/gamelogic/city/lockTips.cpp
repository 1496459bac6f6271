/*
 * Shows the tip only when the feature is locked; a building that is unknown or has no feature
 * counts as open.
 */
#include "gamelogic/city/lockTips.h"

#include "gamelogic/common/Openers.h"

namespace qyFunHelper {

bool isLockAndTip(EFuncType function) {
    const bool isLocked = isLockNoTip(function);
    if (isLocked) showLockTipWnd(function);
    return isLocked;
}

bool isBuildingLockAndTip(EBuildingType building) {
    const Building* found = findBuilding(building);
    return found && found->function && isLockAndTip(*found->function);
}

}  // namespace qyFunHelper
