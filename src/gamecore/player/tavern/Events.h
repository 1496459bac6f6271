#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Activity_Bar50_Ack);
EVENT(Event_BarTarget_Ack);
EVENT(Event_BarDraw_Ack);
EVENT(Event_SetCountry_Ack);
