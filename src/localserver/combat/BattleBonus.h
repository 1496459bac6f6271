#pragma once
#include "protocol/records/BattleInfo.h"

/// The lines of the battle screen's bonus tip.
enum class BattleBonus { Techs = 1, Formation, Blessings, Temple };

/// Names in the tip what the heroes of a wave have gained; it adds nothing to them.
void listBonus(BattleInfo::Wave& wave, BattleBonus kind, std::vector<AttributeValue> gains);
