/*
 * Declares the expedition's events, for its state and its fights.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Bgz_GetBossInfo_Ack);
EVENT(Event_Bgz_RefreshInfo_Ack);
EVENT(Event_YuanzhengFight_Ack);
EVENT(Event_Yuanzheng_FightResult_Ack);
