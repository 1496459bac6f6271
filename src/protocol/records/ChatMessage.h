#pragma once
#include "base/data/Described.h"
#include "tables/chat/ChatEnums.h"

/// A line of the chat, as it travels and as the device keeps it.
struct ChatMessage {
    EChatType ChatType = EChatType::EWorld;
    /// May hold colour markup, and faces as "#007".
    std::string ChatMsg;
    /// 0 when nobody said it, but the game itself.
    std::int64_t SenderId = 0;
    std::string SenderName;
    int SenderLevel = 0;
    int SenderVipLevel = 0;
    int SenderHeadId = 0;
    int SenderHeadBorderId = 0;
    int SenderOfficeId = 0;
    int SenderOfficeQuality = 0;
    double ChatTm = 0;
    int IsHorn = 0;
    /// Whom a private line is for.
    std::int64_t TargetId = 0;
    Value LinkList = Value::list();

    bool isPlayers() const { return SenderId != 0; }
};
BOOST_DESCRIBE_STRUCT(ChatMessage, (),
                      (ChatType, ChatMsg, SenderId, SenderName, SenderLevel, SenderVipLevel, SenderHeadId,
                       SenderHeadBorderId, SenderOfficeId, SenderOfficeQuality, ChatTm, IsHorn, TargetId,
                       LinkList))

/// What one player has written to the other while they were away.
struct ChatConversation {
    std::int64_t SenderId = 0;
    std::string SenderName;
    int SenderLevel = 0;
    int SenderVipLevel = 0;
    int SenderHeadId = 0;
    int SenderHeadBorderId = 0;
    int SenderOfficeId = 0;
    int SenderOfficeQuality = 0;
    std::vector<ChatMessage> RecordList;
};
BOOST_DESCRIBE_STRUCT(ChatConversation, (),
                      (SenderId, SenderName, SenderLevel, SenderVipLevel, SenderHeadId, SenderHeadBorderId,
                       SenderOfficeId, SenderOfficeQuality, RecordList))
