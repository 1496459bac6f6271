#pragma once

struct MessageHandlers;

/// Tells the channel to the game server what to do when requests are refused, lost or can't be sent.
void plugConnectionTrouble(MessageHandlers& into);
