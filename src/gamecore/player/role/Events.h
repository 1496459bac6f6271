/*
 * Declares the event Event_FirstRoleInfoSet_Ack for its senders and listeners to share.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_FirstRoleInfoSet_Ack);
