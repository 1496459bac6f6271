#pragma once
#include "localserver/Dice.h"
#include "localserver/campaign/CampaignProgress.h"
#include "protocol/ErrorCode.h"
#include "tables/common/Award.h"

/// Takes the stamina for entering so many times, if there is enough for as many wins too.
std::optional<EErrorCode> payEntry(Role& role, const LevelChoice& level, int times = 1);
/// What a won fight costs and brings: counts it, where it is one of today's, takes the stamina, lets player
/// and fighters grow. Answers what has fallen.
std::vector<Award> payWin(Role& role, const LevelChoice& level, Dice& dice, int fightsToday = 1);
/// What the level costs and gives in that difficulty.
const qyForceSetMode& gainsOf(const LevelChoice& level);
