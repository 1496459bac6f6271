/*
 * Declares the messages of the world map: its places, resource points, special places, tasks and
 * boss. Fights come in pairs, a plain start and a SIGNED result with two lists of fields.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_World_GetInfo);
MESSAGE(WS_World_Unlock, NodeId);
MESSAGE(WS_World_GetLog);
MESSAGE(WS_WorldRes_GetInfo);
MESSAGE(WS_WorldRes_Change);
MESSAGE(WS_WorldRes_Taunt, NodeId, Content);
MESSAGE(WS_WorldRes_FightStart, NodeId);
SIGNED(WS_WorldRes_FightResult, (NodeId, RandomSeed, Result), (Energy));
MESSAGE(WS_WorldRes_Gain, NodeId);
MESSAGE(WS_WorldRes_GainAll);
MESSAGE(WS_WorldRes_Refresh, NodeId);
MESSAGE(WS_WorldRes_ClearCD, NodeId);
MESSAGE(WS_WorldRes_Settle);
MESSAGE(WS_WorldSpe_Open, NodeId);
MESSAGE(WS_WorldSpe_GetInfo);
MESSAGE(WS_WorldSpe_BgzBribe, NodeId);
MESSAGE(WS_WorldSpe_FaceStart, NodeId, Face);
MESSAGE(WS_WorldSpe_FaceEnd, NodeId);
MESSAGE(WS_WorldSpe_AwardBox, NodeId);
MESSAGE(WS_WorldSpe_HCGiveUp, NodeId);
MESSAGE(WS_WorldSpe_HCFightStart, NodeId);
/* NodeId stands in the second list here, while the result of a fight for a resource point has it
   in the first. */
SIGNED(WS_WorldSpe_HCFightResult, (RandomSeed, Result), (NodeId, Energy));
MESSAGE(WS_WorldTask_Start, NodeId, Count, HeroList);
MESSAGE(WS_WorldTask_Gain, NodeId, Index);
MESSAGE(WS_WorldBoss_GetInfo);
MESSAGE(WS_WorldBoss_StartFight);
/* The second list is empty but still has to be written. */
SIGNED(WS_WorldBoss_FightResult, (HpPercent, HurtHp, RandomSeed, FightCount), ());
MESSAGE(WS_WorldBoss_ClearCD);
MESSAGE(WS_WorldBoss_Inspire);
MESSAGE(WS_WorldBoss_DamageRank);
MESSAGE(WS_WorldBoss_GetAward);
MESSAGE(WS_WorldBoss_BuyFightTimes);
