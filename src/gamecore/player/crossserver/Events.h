/*
 * Declares the cross-server contest's events; qyCrossServerHandler.cpp sends four of them once a
 * record has been stored.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_CrossServerDetail);
EVENT(Event_CS_Ack);
EVENT(Event_CSFightStart_Ack);
EVENT(Event_CSCombatStart_Ack);
EVENT(Event_CSDanRaceStart_Ack);
EVENT(Event_CSMatchStart_Ack);
EVENT(Event_CSHistoryRankInfo_Ack);
EVENT(Event_CrossServerLadderList);
EVENT(Event_CrossServerRankInfo);
