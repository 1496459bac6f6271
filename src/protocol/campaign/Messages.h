/*
 * Names the messages about campaign levels and treasures. Fights, resets and sweepTarget requests
 * point to a level by ForceId, LevelId and LevelType together, while treasure messages with fields
 * do without LevelId. The fight result is SIGNED over two field lists.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_GameLevel_FightStart, ForceId, LevelId, LevelType, TeamList);
SIGNED(WS_GameLevel_FightResult, (ForceId, LevelId, LevelType, Result), (RandomSeed, Energy, TeamList));
MESSAGE(WS_GameLevel_SaoDang, ForceId, LevelId, LevelType, Count, sweepTarget);
MESSAGE(WS_GameLevel_Reset, ForceId, LevelId, LevelType);
MESSAGE(WS_GameLevel_StarAward, ForceId, LevelType, StarCount);
MESSAGE(WS_GameLevel_GetData);
MESSAGE(WS_Treasure_Start, ForceId, LevelType);
MESSAGE(WS_Treasure_TenStart, ForceId, LevelType, Count);
MESSAGE(WS_Treasure_FastStart, ForceId, LevelType);
MESSAGE(WS_Treasure_GetBoxAward, ForceId, LevelType, BoxIndex);
MESSAGE(WS_Treasure_GetInfo);
MESSAGE(WS_Common_FightExpAddition);
