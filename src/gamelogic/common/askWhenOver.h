#pragma once
#include "protocol/Messages.h"

/// Asks what comes next when a moment that the server told has passed. Call it as often as you like: it asks
/// once, and again after a minute where the server is late to name another moment.
void askWhenOver(std::int64_t moment, MessageId question);
