/*
 * Names the messages of the mine war and their fields. Those that reach across servers mostly
 * carry a ServerId beside the point or player.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_MineWar_GetData);
MESSAGE(WS_MineWar_CollectRes, PointId);
MESSAGE(WS_MineWar_ServerList);
MESSAGE(WS_MineWar_GetPointData, PointId);
MESSAGE(WS_MineWar_CrossServerPointData, ServerId, PointId);
MESSAGE(WS_CrossServer_GetPlayerFormation, PlayerId, ServerId);
MESSAGE(WS_MineWar_CrossServerData, ServerId);
MESSAGE(WS_MineWar_GetLogData, LogType);
MESSAGE(WS_MineWar_OccupyEmptyPoint, PointId);
MESSAGE(WS_MineWar_FightStart, PointId, Index, PlayerId);
/* Unlike in the legion war's results, RandomSeed stands in the first list here, and Energy alone
   in the second. */
SIGNED(WS_MineWar_FightResult, (PointId, PlayerId, RandomSeed, Result, ResultInfo, Index), (Energy));
COMPLETED(WS_MineWar_CrossServerFightStart, (unused, PointId), (ServerId));
SIGNED(WS_MineWar_CrossServerFightResult, (ServerId, PointId, PlayerId, RandomSeed, Result, ResultInfo),
       (Energy, IsNtf));
MESSAGE(WS_MineWar_BuyCount);
