/*
 * Turns each kind of private chat record into a file name and a list, and leaves the reading and
 * writing to readDeviceList and writeDeviceList. The names contain the player's own id, so
 * g_GameData.BaseInfo.PlayerId must be set before a call, or it looks under another name.
 */
#include "gamecore/player/chat/qyChatHelp.h"

#include "gamecore/GameData.h"
#include "gamecore/player/chat/DeviceFile.h"
#include "platform/Url.h"

namespace {

/// Some servers have texts for ids, in which anything may stand.
std::string inFileName(const ToldId& playerId) { return platform::percentEncode(playerId.text()); }

std::string conversationFile(const ToldId& partnerId) {
    // For player 12 and partner 34 this gives 12_34.txt, so two players of one device keep
    // separate talks with the same partner.
    return fmt::format("{}_{}.txt", inFileName(g_GameData.BaseInfo.PlayerId), inFileName(partnerId));
}

std::string partnersFile() {
    return fmt::format("{}_chatobjlist.txt", inFileName(g_GameData.BaseInfo.PlayerId));
}

std::string unreadFile() {
    return fmt::format("{}_chatunread.txt", inFileName(g_GameData.BaseInfo.PlayerId));
}

}  // namespace

std::vector<ChatMessage> qyChatHelp::getPlayerChatInfo(const ToldId& partnerId) {
    return readAs<std::vector<ChatMessage>>(readDeviceList(conversationFile(partnerId)));
}

void qyChatHelp::saveChatInfoTofile(const std::vector<ChatMessage>& lines, const ToldId& partnerId) {
    writeDeviceList(conversationFile(partnerId), toValue(lines));
}

std::vector<ChatPartner> qyChatHelp::getChatPlayerList() {
    return readAs<std::vector<ChatPartner>>(readDeviceList(partnersFile()));
}

void qyChatHelp::saveChatPlayerList(const std::vector<ChatPartner>& partners) {
    writeDeviceList(partnersFile(), toValue(partners));
}

std::vector<ToldId> qyChatHelp::getUnread() {
    return readAs<std::vector<ToldId>>(readDeviceList(unreadFile()));
}

void qyChatHelp::saveUnread(const std::vector<ToldId>& partnerIds) {
    writeDeviceList(unreadFile(), toValue(partnerIds));
}
