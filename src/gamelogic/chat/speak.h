#pragma once
#include "protocol/records/ChatMessage.h"

namespace engine {
class EditBox;
}

/// Shows a line as the player's own and sends it. Channel, words, horn and target are the caller's to fill
/// in.
void say(ChatMessage message);

/// Why the player may not speak where that takes a VIP level; empty from that level on.
std::string speakingLock(int vipLevel);

/// The empty field asks for words, or tells from which VIP level on players may speak.
void invite(engine::EditBox& input);

/// Why nothing can be said of what stands in the input; empty when it can.
std::string whyNotSay(const engine::EditBox& input);

/// Says what stands in the input, and empties it; or tells why not and leaves it. In private there must be a
/// target.
void sayTyped(EChatType channel, engine::EditBox& input, const ToldId& target = {});
