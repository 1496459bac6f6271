#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_TrialInfo);
EVENT(Event_Trial_FightStart_Ack);
EVENT(Event_Trial_FightResultAck);
