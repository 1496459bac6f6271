#pragma once
#include "tables/campaign/CampaignEnums.h"

/// Whether a chapter is closed to the player, who is then told what opens it.
bool isChapterLockAndTip(ELevelType levelType, int forceId);
const std::string& difficultyName(ELevelType levelType);
