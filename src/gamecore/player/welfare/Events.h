/*
 * Declares the welfare activities' game events, such as those for online awards.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Activity_Ack);
EVENT(Event_CrazyAnswerCommit_Ack);
EVENT(Event_LuckyDiamond_Ack);
EVENT(Event_LuckyRecord_Ack);
EVENT(Event_OnlineAward_Ack);
EVENT(Event_OnlineRand_Ack);
EVENT(Event_WishTurntable_Ack);
