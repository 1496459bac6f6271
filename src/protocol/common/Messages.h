/*
 * Names the messages for the heartbeat, data syncs, battle records and a player's formation and
 * details. Heartbeat and process tracking are QUIET.
 */
#pragma once
#include "protocol/Messages.h"

QUIET(WS_Common_HeartBeat);
MESSAGE(WS_Player_BaseFormation, PlayerId, showTip);
MESSAGE(WS_Player_Formation, PlayerId, tipType, tipParam, showFriend);
MESSAGE(WS_Player_GameInfo, PlayerId);
MESSAGE(WS_SyncData_GameInfo);
MESSAGE(WS_SyncData_UpgradeInfo);
QUIET(WS_Common_ProcessTracking, ProcessId);
MESSAGE(WS_Common_RecordList);
MESSAGE(WS_Common_RecordInfo, UUID, battleType);
NOTICE(WS_SyncData);
