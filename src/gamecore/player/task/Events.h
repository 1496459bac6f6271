#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Daily_Ack);  ///< the daily tasks
EVENT(Event_TargetTask_Award);
EVENT(Event_Task_Ack);
