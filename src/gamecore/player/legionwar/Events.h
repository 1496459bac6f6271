#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_SelfLegionInfo);
EVENT(Event_Update_LegionDisputeBaseInfo);
EVENT(Event_Update_LegionWarApply);
EVENT(Event_Update_LegionWarBuffLog);
EVENT(Event_Update_LegionWarLog);
EVENT(Event_Update_LegionWarRank);
EVENT(Event_PointTipsInfo_Ack);
EVENT(Event_ResGain_Ack);
EVENT(Event_LegionDispute_FightResult_Ack);
EVENT(Event_LegionDispute_FightStart_Ack);
EVENT(Event_LegionDispute_Match_Ack);
EVENT(Event_LegionWarOccupy_Ack);
EVENT(Event_LegionWar_Boss_Ack);
EVENT(Event_LegionWar_FightResult_Ack);
EVENT(Event_LegionWar_FightStart_Ack);
EVENT(Event_LegionWar_ResultInfo_Ack);
EVENT(Event_BattleField_Ack);
EVENT(Event_MapInfo_Ack);
EVENT(Event_NodeDetail_Ack);
EVENT(Event_War_FightBossStart_Ack);
