#pragma once

class Value;

/// Sends the request that the message's SyncId names, unnoticed by the player. The server can only ask for
/// requests that read.
void WS_SyncData_Ntf(const Value& msg);
