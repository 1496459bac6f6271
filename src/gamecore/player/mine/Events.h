/*
 * Declares the events that carry news of the mine war's data and fights to listeners.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_MineCrossData_Ack);
EVENT(Event_MineCrossServerList_Ack);
EVENT(Event_MineCross_FightResult_Ack);
EVENT(Event_MineCross_PointData_Ack);
EVENT(Event_MineWarLogData_Ack);
EVENT(Event_MineWarServerData_Ack);
EVENT(Event_ServerMineCross_FightResult_Ack);
