/*
 * Declares the two barrage events, which carry answers to their listeners.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Barrage_Pull_Ack);
EVENT(Event_Barrage_Send_Ack);
