#pragma once
#include "protocol/Messages.h"

/// Asks what comes next when a moment that the server told has passed. Call it as often as you like: it asks
/// once, and again after a minute where the server is late to name another moment.
/// The player may be looking at something else by then: ask what opens a window only while that one is in
/// front.
void askWhenOver(std::int64_t moment, MessageId question);
