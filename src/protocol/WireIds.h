#pragma once
#include "base/data/Value.h"

enum class MSG_ID : std::uint16_t;

/// What stands for a message on the wire: the number that config/client.json has for it, else its name.
Value wireId(MSG_ID id);
/// Of a name or such a number; None for anything else.
MSG_ID readMessageId(const Value& wireId);
/// Whether a request has that answer, or one of another name that servers may give in its place.
bool answers(MSG_ID answer, MSG_ID request);
