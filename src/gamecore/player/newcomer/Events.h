/*
 * Declares one event for each of the two newcomer activities.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_ActivityNewer_Ack);
EVENT(Event_ActivityNewerNext_Ack);
