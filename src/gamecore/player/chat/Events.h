/*
 * Declares the events through which the chat tells of its changes.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_ChatFight_Ack);
EVENT(Event_ChatFightResultSyn_Ack);
EVENT(Event_Chat_Ntf);
EVENT(Event_Chat_Msg);
EVENT(Event_Chat_Horn);
EVENT(Event_Chat_NewPrivateMsg);
