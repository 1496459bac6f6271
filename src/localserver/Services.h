#pragma once
#include "localserver/Players.h"
#include "localserver/Reply.h"
#include "localserver/TestSwitches.h"
#include "protocol/Messages.h"

struct Request {
    MSG_ID id;
    Role& role;
    const Value& body;
    const TestSwitches& test;
    Players& players;
};

/// What the game server does for a request. A refused request leaves the role as it was; what changed in a
/// served one is told and saved without further ado.
using Service = Reply (*)(const Request&);

/// Stands beside the services that it makes known. A request that is served twice ends the program as it
/// starts.
struct RegisterServices {
    RegisterServices(std::initializer_list<std::pair<MSG_ID, Service>> services);
};

/// Null for a request that nobody serves.
Service findService(MSG_ID request);

/// The service of a request that only wants to be heard.
Reply acknowledge(const Request&);
