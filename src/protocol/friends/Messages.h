/*
 * Names the messages about friends, applications, friend points and fights. Those about a single
 * friend take a PlayerId, and those ending in All take no fields. Boss fights go by BossRoleId and
 * LevelIndex in start and result alike, and their result has an empty second list.
 */
#pragma once
#include "protocol/Messages.h"

MESSAGE(WS_Friends_GetData);
MESSAGE(WS_Friends_Apply, PlayerId);
MESSAGE(WS_Friends_ApplyPass, PlayerId);
MESSAGE(WS_Friends_ApplyRefuse, PlayerId);
MESSAGE(WS_Friends_ApplyRefuseAll);
MESSAGE(WS_Friends_Delete, PlayerId);
MESSAGE(WS_Friends_Action, PlayerId, ActionType);
MESSAGE(WS_Friends_Search, RoleName);
MESSAGE(WS_Friends_Recommend);
MESSAGE(WS_Friends_GiveFriendPoint, PlayerId);
MESSAGE(WS_Friends_GiveFriendPointAll);
MESSAGE(WS_Friends_GetFriendPoint, PlayerId);
MESSAGE(WS_Friends_GetFriendPointAll);
MESSAGE(WS_Friends_FightStart, PlayerId);
SIGNED(WS_Friends_FightResult, (PlayerId, RandomSeed, Result), (Energy));
MESSAGE(WS_FriendsBoss_FightStart, BossRoleId, LevelIndex, boss);
SIGNED(WS_FriendsBoss_FightResult, (HpPercent, HurtHp, BossRoleId, LevelIndex), ());
MESSAGE(WS_FriendsBoss_GetInfo, openList);
ANSWER(WS_FriendsBoss_GetBossInfo);
MESSAGE(WS_Friends_CompareStrength);
