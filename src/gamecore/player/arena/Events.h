/*
 * Declares the arena's game events, one EVENT line for each.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_Arena);
EVENT(Event_ArenaFight_Ack);
EVENT(Event_ArenaFightResultSyn_Ack);
EVENT(Event_ArenaFightRecordEnd_Ack);
EVENT(Event_ArenaRecord_Ack);
