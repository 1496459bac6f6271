#pragma once
#include "base/data/Described.h"

/// A game server as the area server tells of it.
struct GameServerInfo {
    int ServerId = 0;
    std::string ServerName;
    /// 0 while it is under maintenance.
    int ServerStatus = 0;
    std::string WSIP;
    int WSPort = 0;
};
BOOST_DESCRIBE_STRUCT(GameServerInfo, (), (ServerId, ServerName, ServerStatus, WSIP, WSPort))
