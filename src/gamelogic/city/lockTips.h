#pragma once
#include "gamecore/player/city/qyFunHelper.h"

namespace qyFunHelper {

/// Whether a feature is locked; if so, tells the player what opens it.
bool isLockAndTip(EFuncType function);
/// The same of the feature behind a building of the city.
bool isBuildingLockAndTip(EBuildingType building);

}  // namespace qyFunHelper
