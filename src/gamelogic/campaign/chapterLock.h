#pragma once
#include <string>

#include "tables/campaign/CampaignEnums.h"

/// What opens a chapter that is closed to the player; "" for others.
std::string chapterLock(ELevelType levelType, int forceId);
/// Whether a chapter is closed to the player, who is then told what opens it.
bool isChapterLockAndTip(ELevelType levelType, int forceId);
const std::string& difficultyName(ELevelType levelType);
