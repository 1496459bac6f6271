#include "gamecore/player/chat/qyChatHelp.h"

#include "gamecore/GameData.h"
#include "gamecore/player/chat/DeviceFile.h"

namespace {

std::string conversationFile(std::int64_t partnerId) {
    return fmt::format("{}_{}.txt", g_GameData.BaseInfo.PlayerId, partnerId);
}

std::string partnersFile() { return fmt::format("{}_chatobjlist.txt", g_GameData.BaseInfo.PlayerId); }

}  // namespace

std::vector<ChatMessage> qyChatHelp::getPlayerChatInfo(std::int64_t partnerId) {
    return readAs<std::vector<ChatMessage>>(readDeviceList(conversationFile(partnerId)));
}

void qyChatHelp::saveChatInfoTofile(const std::vector<ChatMessage>& lines, std::int64_t partnerId) {
    writeDeviceList(conversationFile(partnerId), toValue(lines));
}

std::vector<ChatPartner> qyChatHelp::getChatPlayerList() {
    return readAs<std::vector<ChatPartner>>(readDeviceList(partnersFile()));
}

void qyChatHelp::saveChatPlayerList(const std::vector<ChatPartner>& partners) {
    writeDeviceList(partnersFile(), toValue(partners));
}
