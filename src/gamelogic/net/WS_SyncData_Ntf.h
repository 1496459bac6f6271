#pragma once
#include <cstdint>

class Value;
enum class MSG_ID : std::uint16_t;

/// Sends the request that the message's SyncId names, unnoticed by the player. The server can only ask for
/// requests that read.
void WS_SyncData_Ntf(const Value& msg);
/// Sends such a request, without the waiting circle.
void askUnnoticed(MSG_ID request);
