#pragma once
#include "base/event/qyGameEvent.h"

EVENT(Event_Account_Register);
EVENT(Event_Account_Login);
EVENT(Event_Account_Check);
EVENT(Event_Account_CheckCode);
EVENT(Event_Account_BindPhone);
EVENT(Event_Account_ChangePwd);
EVENT(Event_Account_Up);
EVENT(Event_Account_RefreshToken);
EVENT(Event_Account_Renewed);
EVENT(Event_Account_VisitorReg_Ack);
EVENT(Event_AccountAc_Check);
EVENT(Event_Refresh_ServerList);
EVENT(Event_Select_Server);
EVENT(Event_ServerSelect_Ack);
EVENT(Event_Server_Role);
