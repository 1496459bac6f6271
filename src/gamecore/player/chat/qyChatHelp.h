#pragma once
#include "gamecore/player/chat/ChatPartner.h"

/// What the device keeps of the private chats of each of its players: a file for each partner, one that lists
/// the partners, and one of those who wait to be read. One that can't be read counts as missing.
namespace qyChatHelp {

/// Oldest first.
std::vector<ChatMessage> getPlayerChatInfo(const ToldId& partnerId);
void saveChatInfoTofile(const std::vector<ChatMessage>& lines, const ToldId& partnerId);

/// The latest partner first.
std::vector<ChatPartner> getChatPlayerList();
void saveChatPlayerList(const std::vector<ChatPartner>& partners);

std::vector<ToldId> getUnread();
void saveUnread(const std::vector<ToldId>& partnerIds);

}  // namespace qyChatHelp
