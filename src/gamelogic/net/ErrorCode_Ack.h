#pragma once

class Value;

/// The game server has refused a request, whichever it was.
void ErrorCode_Ack(const Value& msg);
