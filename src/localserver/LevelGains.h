#pragma once
#include <random>

#include "gamecore/table/Award.h"
#include "localserver/CampaignProgress.h"

/// What a won fight costs and brings: counts it, takes the stamina, lets player and fighters grow. Answers
/// what has fallen.
std::vector<Award> payWin(Role& role, const LevelChoice& level, std::mt19937& dice);
/// What the level costs and gives in that difficulty.
const qyForceSetMode& gainsOf(const LevelChoice& level);
