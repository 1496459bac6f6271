/*
 * Declares six events with the EVENT macro, on top of qyGameEvent.h.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_ForceDetail);
EVENT(Event_LevelBattleReady_Ack);
EVENT(Event_LevelBattleResultSyn_Ack);
EVENT(Event_ResetEliteLevel_Ack);
EVENT(Event_TreaSure_Ack);
EVENT(Event_TreaSureGetBoxAward_Ack);
