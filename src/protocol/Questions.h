#pragma once
#include <span>

#include "protocol/Messages.h"

/// Whether a request changes nothing, however often it is sent: it goes out again when its answer got lost.
bool onlyReads(MessageId request);

/// Whether only the newest of several matters: questions, and what is set as a whole.
bool isReplacedByNext(MessageId request);

/// Those that the server can ask for. Without arguments, they open no window that the player didn't ask for.
std::span<const MessageId> syncedRequests();
