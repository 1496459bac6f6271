/*
 * Declares the events that tell listeners of a changed mailbox.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Update_MailList);
EVENT(Event_Update_MailDetail);
