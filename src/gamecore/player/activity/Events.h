/*
 * Declares one event per EVENT line for dolls, gift targets, turntables, draws, treasure robbing,
 * the seven days and the operators' activities. Nothing is sent or handled here; code that raises
 * or hears one takes its name from here.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Dolls_GrabAck);
EVENT(Event_Dolls_PutCoinAck);
EVENT(Event_InfiniteGiftTarget_Ack);
EVENT(Event_LocalTurntable_Ack);
EVENT(Event_LocalTurntableBox_Ack);
EVENT(Event_LocalTurntableRank_Ack);
EVENT(Event_ResetLocalTurntable_Ack);
EVENT(Event_PrivilegeDraw_Ack);
EVENT(Event_PrivilegeDrawBox_Ack);
EVENT(Event_PrivilegeDrawHide_Ack);
EVENT(Event_PrivilegeDrawRefresh_Ack);
EVENT(Event_Seven_Ack);
EVENT(Event_GmActivity_Ack);
EVENT(Event_GmForceBossFightResult_Ack);
EVENT(Event_GmLimitTimeCatcher_Ack);
EVENT(Event_GmLimitTimeCatcherCoin_Ack);
EVENT(Event_GmLimitTimeCatcher_GrabAck);
EVENT(Event_GmSevenDays_Ack);
EVENT(Event_GmTimeHero_Ack);
EVENT(Event_RobHide_Ack);
EVENT(Event_RobRefresh_Ack);
EVENT(Event_RobTreasure_Ack);
EVENT(Event_RobTreasureBox_Ack);
