/*
 * Declares Event_ActivityZhanLing_Ack with the EVENT macro, on top of qyGameEvent.h.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_ActivityZhanLing_Ack);
