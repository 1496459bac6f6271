#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/BattleInfo.h"

/// Shows another player's fighters in the icons "hero.1" to "hero.5"; those left over hide.
void showLineUp(Parts& parts, const std::vector<BattleInfo::HeroBase>& heroes, bool hidesLevels = false);
