/*
 * Keeps the last lines of each chat channel in the storage all players share, under one name for
 * each channel and legion.
 */
#include "localserver/chat/Channels.h"

#include "localserver/ServerTime.h"
#include "tables/chat/ChatLimits.h"

void keepLine(ChatLines& lines, const ChatMessage& message) {
    lines.push_back(message);
    // One line comes in and at most one goes out, the oldest, which stands in front.
    if (lines.size() > CHAT_MAX_LINE) lines.erase(lines.begin());
}

ChatLines& worldLines(Players& players) { return players.common.open<ChatLines>("World"); }
ChatLines& legionLines(Players& players, int legion) {
    return players.common.open<ChatLines>(fmt::format("Legion {}", legion));
}
ChatLines& systemLines(Players& players) { return players.common.open<ChatLines>("System"); }

ChatMessage signedBy(const BaseInfo& player, const OfficeInfo& office, const ChatMessage& said) {
    ChatMessage message = saidBy(player, office, said);
    message.ChatTm = static_cast<double>(serverTime());
    // Whatever links the sender put in are dropped.
    message.LinkList = Value::list();
    return message;
}
