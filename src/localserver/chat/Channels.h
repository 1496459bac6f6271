#pragma once
#include "localserver/Players.h"
#include "protocol/records/ChatMessage.h"
#include "protocol/records/OfficeInfo.h"

// What was said last on the server, by channel. The private ones are notes of who hasn't heard it.

using ChatLines = std::vector<ChatMessage>;

void keepLine(ChatLines& lines, const ChatMessage& message);

ChatLines& worldLines(Players& players);
ChatLines& legionLines(Players& players, int legion);
/// What the whole server was told.
ChatLines& systemLines(Players& players);

/// Who speaks and when is for the server to say.
ChatMessage signedBy(const BaseInfo& player, const OfficeInfo& office, const ChatMessage& said);
