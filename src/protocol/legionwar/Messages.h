/*
 * Names the messages of the legion dispute and the legion war with their fields: applying, the map
 * and its points, moving, fights, awards and rankings. Most take one open list; SIGNED and
 * COMPLETED take two in brackets.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_LegionDispute_GetDetail);
MESSAGE(WS_LegionDispute_FightStart);
/* The outcome stands in the first list and RandomSeed in the second. The two fight results of the
   legion war below keep to the same split, with Energy beside the seed. */
SIGNED(WS_LegionDispute_FightResult, (Result), (RandomSeed));
MESSAGE(WS_LegionDispute_RankList);
MESSAGE(WS_ForKing_BuyCombatNum);
MESSAGE(WS_LegionWar_Apply, ForceId);
COMPLETED(WS_LegionWar_GetBaseInfo, (caller), (test));
MESSAGE(WS_LegionWar_ApplyList);
MESSAGE(WS_LegionWar_ResultInfo);
QUIET(WS_LegionWar_MapInfo, openMap);
MESSAGE(WS_LegionWar_AchieveAward, AchieveId);
MESSAGE(WS_LegionWar_LegionRank);
MESSAGE(WS_LegionWar_SelfRank, RankType);
MESSAGE(WS_LegionWar_LogData, LogType);
QUIET(WS_LegionWar_FightingHeartBeat, PointId, PlayerId, BossId);
MESSAGE(WS_LegionWar_GetDetail, openForce);
MESSAGE(WS_LegionWar_PointTipsInfo, PointId);
MESSAGE(WS_LegionWar_MarkPoint, PointId);
MESSAGE(WS_LegionWar_ResGain);
MESSAGE(WS_LegionWar_Move, PointId);
QUIET(WS_LegionWar_GetPointDetail, openBattle);
MESSAGE(WS_LegionWar_BackCity);
MESSAGE(WS_LegionWar_CancelBackCity, Diamond);
MESSAGE(WS_LegionWar_FightStart);
ANSWER(WS_LegionWar_BossFightStart);
SIGNED(WS_LegionWar_FightResult, (startRecord, Result, ResultInfo), (PlayerId, RandomSeed, Energy));
SIGNED(WS_LegionWar_BossFightResult, (HpPercent, HurtHp, BossId), (RandomSeed, Energy));
