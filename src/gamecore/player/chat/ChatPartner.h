/*
 * Keeps the sender's part of a chat line as a record of its own, so that partners can be listed
 * and saved without their lines.
 */
#pragma once
#include "protocol/records/ChatMessage.h"

/// Somebody with whom the player talks in private.
struct ChatPartner {
    ToldId playerId;
    std::string RoleName;
    int Level = 0;
    int VipLevel = 0;
    int HeadId = 0;
    int HeadBorderId = 0;
    int OfficeId = 0;
    int OfficeQuality = 0;
};
BOOST_DESCRIBE_STRUCT(ChatPartner, (),
                      (playerId, RoleName, Level, VipLevel, HeadId, HeadBorderId, OfficeId, OfficeQuality))

inline ChatPartner senderOf(const ChatMessage& said) {
    // Filled by position, so this order must match that of the fields.
    return {said.SenderId,     said.SenderName,         said.SenderLevel,    said.SenderVipLevel,
            said.SenderHeadId, said.SenderHeadBorderId, said.SenderOfficeId, said.SenderOfficeQuality};
}
