#pragma once
#include "protocol/records/CDInfo.h"
#include "tables/chat/ChatEnums.h"

/// How long players have to wait before they speak in a channel again.
struct ChatPause {
    EChatType channel{};
    /// When they spoke there last.
    std::int64_t CDInfo::* spoken = nullptr;

    std::int64_t seconds() const;
};

/// Null for a channel in which nobody speaks.
const ChatPause* findChatPause(EChatType channel);
