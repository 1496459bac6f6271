#pragma once
#include "localserver/Note.h"

/// The player ids of those of the cast who are the player's friends.
inline const Note<std::vector<std::int64_t>> kFriendIds{"FriendIds"};
