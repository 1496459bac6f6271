#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_UpdateLegionListAck);
EVENT(Event_LegionApplyListAck);
EVENT(Event_LegionBless_Ack);
EVENT(Event_LegionBossBuff_Ack);
EVENT(Event_LegionBossDamageRank_Ack);
EVENT(Event_LegionBossFight_Ack);
EVENT(Event_LegionBossFightResultSyn_Ack);
EVENT(Event_LegionBoss_GetInfo_Ack);
EVENT(Event_LegionDetailAck);
EVENT(Event_LegionGetDinner_Ack);
EVENT(Event_LegionHongbao_Ack);
EVENT(Event_LegionHongbaoLogListAck);
EVENT(Event_LegionIconSelBack);
EVENT(Event_LegionLimitSetAck);
EVENT(Event_LegionLogAck);
EVENT(Event_LegionLuckCatEnd);
EVENT(Event_LegionMemBaseFormationAck);
EVENT(Event_LegionMemberDetailAck);
EVENT(Event_LegionRollingOpenAck);
EVENT(Event_LegionSearchAck);
EVENT(Event_LegionTickOutAck);
EVENT(Event_LegionTrainComplete_Ack);
EVENT(Event_LegionTrainStart_Ack);
EVENT(Event_LegionWelfare_Ack);
