/*
 * Declares the friends' events; qyFriendHandler.cpp sends those for the changed friend list and
 * the changed applications.
 */
#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_UpdateFriendApplyAck);
EVENT(Event_UpdateFriendInfo);
EVENT(Event_UpdateFriendsAck);
EVENT(Event_UpdateFriendsActionAck);
EVENT(Event_ActivityInvite_Ack);
EVENT(Event_FriendFight_Ack);
EVENT(Event_FriendFightResultSyn_Ack);
EVENT(Event_FriendBossFightResultSyn_Ack);
EVENT(Event_FriendSearchAck);
EVENT(Event_FriendTuijian);
