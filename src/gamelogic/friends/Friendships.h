#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/Friendship.h"

// What the friends' windows show alike.

/// The level of a friendship, the next one and the way there: "lbFriendLevel", "lbNextLevel", "lbFriendly"
/// and "barFriendly".
void showFriendship(Parts& card, const Friendship& friendship);
/// "你戳了戳曹操"; "" for what the settings lack.
std::string actionText(const FriendAction& action, std::string_view actor, std::string_view target);
/// What friendship gained by it: "，友好度+2"; "" for nothing.
std::string gainText(const FriendAction& action);
/// "在线", or how long ago the player was there.
std::string lastSeen(const PlayerInfo& player);
/// The same in "lbSeen", green for who is there.
void showLastSeen(Parts& card, const PlayerInfo& player);
/// Seconds since a time of the server, at least 0, in words.
std::string timeAgo(double stamp);
