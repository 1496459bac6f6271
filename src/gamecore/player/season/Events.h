/*
 * Declares the season's events for updates, month awards and tasks.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_Season);
EVENT(Event_Season_MonthAward_Ack);
EVENT(Event_Season_TaskAck);
