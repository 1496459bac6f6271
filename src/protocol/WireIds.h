#pragma once
#include "base/data/Value.h"

enum class MessageId : std::uint64_t;

/// What stands for a message on the wire: the number that config/client.json has for it, else its name.
Value wireId(MessageId id);
/// Of a name or such a number; None for anything else.
MessageId readMessageId(const Value& wireId);
/// Whether a request has that answer, or one of another name that servers may give in its place.
bool answers(MessageId answer, MessageId request);
