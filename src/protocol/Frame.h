#pragma once
#include <optional>
#include <string>

#include "base/data/Value.h"

enum class MSG_ID : std::uint16_t;

/// One message of the game server's channel: the JSON text {"Name": "WS_Hero_Upgrade_Req", "Body": {...}}.
///
/// An answer's body holds RetData, an error answer's RetCode (an EErrorCode) and at will SyncId, the name of
/// a request that the client is to send again. A notice's body holds RetData or SyncId.
struct Frame {
    MSG_ID id{};
    Value body;
};

std::string writeFrame(MSG_ID id, const Value& body);
/// Nothing, and a log line, for a text that is no frame or names no message.
std::optional<Frame> readFrame(std::string_view text);

/// Whether handlers can rely on an answer or notice: it holds data or an error code, and every record and
/// list that all families share has its shape. One that fails must be dropped whole.
bool isWellFormed(const Frame& answer);
