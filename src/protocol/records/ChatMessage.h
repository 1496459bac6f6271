#pragma once
#include "protocol/records/BaseInfo.h"
#include "protocol/records/OfficeInfo.h"
#include "tables/chat/ChatEnums.h"

/// A line of the chat, as it travels and as the device keeps it.
struct ChatMessage {
    EChatType ChatType = EChatType::EWorld;
    /// May hold colour markup, and faces as "#007".
    std::string ChatMsg;
    /// 0 when nobody said it, but the game itself.
    ToldId SenderId;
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
    ToldId TargetId;
    Value LinkList = Value::list();

    bool isPlayers() const { return SenderId != 0; }
};
BOOST_DESCRIBE_STRUCT(ChatMessage, (),
                      (ChatType, ChatMsg, SenderId, SenderName, SenderLevel, SenderVipLevel, SenderHeadId,
                       SenderHeadBorderId, SenderOfficeId, SenderOfficeQuality, ChatTm, IsHorn, TargetId,
                       LinkList))

/// Makes a player the one who says it.
inline ChatMessage saidBy(const BaseInfo& player, const OfficeInfo& office, ChatMessage message) {
    message.SenderId = player.PlayerId;
    message.SenderName = player.RoleName;
    message.SenderLevel = player.Level;
    message.SenderVipLevel = player.VipLevel;
    message.SenderHeadId = player.HeadId;
    message.SenderHeadBorderId = player.HeadBorderId;
    message.SenderOfficeId = office.OfficeId;
    message.SenderOfficeQuality = static_cast<int>(office.OfficeQuality);
    return message;
}
