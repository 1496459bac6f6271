#pragma once
#include "localserver/Opening.h"
#include "localserver/Players.h"
#include "localserver/Reply.h"
#include "localserver/TestSwitches.h"
#include "protocol/Messages.h"

struct Request {
    MessageId id;
    Role& role;
    const Value& body;
    const TestSwitches& test;
    Players& players;
};

/// What the game server does for a request. A refused request leaves the role as it was; what changed in a
/// served one is told and saved without further ado.
using Service = Reply (*)(const Request&);

struct ServedRequest {
    MessageId request;
    Service serve;
    /// Where it isn't that of the others in its list.
    std::optional<Opening> opening{};
};
/// A request that is served twice ends the program as it starts.
void registerService(const Opening& opening, ServedRequest served);

/// Stands beside the services that it makes known, and says from when on players may ask for them: before,
/// they are refused.
template <Opening opening>
struct RegisterServices {
    RegisterServices(std::initializer_list<ServedRequest> services) {
        for (const ServedRequest& served : services) registerService(opening, served);
    }
};

/// All of them, each with its opening.
const std::map<MessageId, ServedRequest>& servedRequests();
/// Null for a request that nobody serves.
const ServedRequest* findService(MessageId request);

/// The service of a request that only wants to be heard.
Reply acknowledge(const Request&);
