#pragma once
#include <optional>
#include <string>

#include "base/data/Value.h"

enum class MessageId : std::uint64_t;

/// One message of the game server's channel: the JSON text {"Name": "WS_Hero_Upgrade_Req", "Body": {...}}.
/// Where config/client.json has numbers for messages, one stands in place of the name.
///
/// An answer's body holds RetData, an error answer's RetCode (an EErrorCode) and at will SyncId, the name or
/// number of a request that the client is to send again. A notice's body holds RetData or SyncId.
struct Frame {
    MessageId id{};
    Value body;
};

std::string writeFrame(MessageId id, const Value& body);
/// Nothing, and a log line, for a text that is no frame or names no message.
std::optional<Frame> readFrame(std::string_view text);

/// Lets handlers rely on an answer or notice: its RetData is there, if only as an empty record, and what all
/// families share has its shape or isn't there. Levels end with their tables.
void tidy(Frame& answer);
