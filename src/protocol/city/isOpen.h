#pragma once
#include "protocol/records/GameData.h"
#include "tables/campaign/CampaignEnums.h"
#include "tables/city/CityEnums.h"

// What opens a feature to a player: clients lock its doors by this, and servers its requests.

/// What has no row in functionUnlock.csv is open.
bool isOpen(const GameData& player, EFuncType feature);
/// The difficulty in which its chapter has to be won.
ELevelType gateOf(EFuncType feature);

bool isChapterWon(const GameData& player, int forceId, ELevelType difficulty);
