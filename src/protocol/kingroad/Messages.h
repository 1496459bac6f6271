/*
 * Names the king road's messages and their fields, for levels, tasks, exchanges and the ranking.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_KingRoad_GetBaseInfo);
MESSAGE(WS_KingRoad_GetLevelAward, Level);
MESSAGE(WS_KingRoad_BuyLevel, Index, Count);
MESSAGE(WS_KingRoad_GetTaskAward, Index);
MESSAGE(WS_KingRoad_RefreshTask, Index);
MESSAGE(WS_KingRoad_Exchange, Index, Count);
MESSAGE(WS_KingRoad_GetRankList);
