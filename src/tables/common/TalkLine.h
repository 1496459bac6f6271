#pragma once
#include "base/data/Described.h"

/// What somebody says in a conversation.
struct TalkLine {
    /// 0 is the player.
    int avatarId = 0;
    std::string name, desc;
    /// 1 for the left side.
    int dir = 0;
};
BOOST_DESCRIBE_STRUCT(TalkLine, (), (avatarId, name, desc, dir))
