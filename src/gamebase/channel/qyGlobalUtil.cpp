/*
 * Serves as the bridge on desktops, where no channel kit exists: sign-in, payment and sharing only
 * write to the log, while web pages, the clipboard and quitting go to the engine. Account data and
 * the texts left for the game are kept in memory alone.
 */
#include "gamebase/channel/qyGlobalUtil.h"

#include <sys/utsname.h>

#include "engine/Device.h"
#include "platform/Log.h"

std::unique_ptr<qyGlobalUtil> g_GlobalUtil = std::make_unique<qyGlobalUtil>();

std::string qyGlobalUtil::getPhoneIMEI() const {
    // Zeroed, so the fields are empty texts should uname fail.
    utsname system{};
    uname(&system);
    // The leading bar leaves the first field empty, which makes the machine the second and the
    // system the third.
    return fmt::format("|{}|{} {}", system.machine, system.sysname, system.release);
}

void qyGlobalUtil::setLoginUserData(std::string token, std::string userId, std::string channelKey) {
    token_ = std::move(token);
    userId_ = std::move(userId);
    channelKey_ = std::move(channelKey);
}

void qyGlobalUtil::loginGame(ESdkLogin) { platform::logWarning("No channel signs players in here"); }

std::string qyGlobalUtil::getStringValueByKey(std::string_view key) const {
    const auto found = left_.find(key);
    return found == left_.end() ? "" : found->second;
}

// The key stays with an empty text, which reads the same as a missing one.
void qyGlobalUtil::delStringValueByKey(std::string_view key) { setStringValueByKey(key, ""); }

void qyGlobalUtil::setStringValueByKey(std::string_view key, std::string text) {
    left_.insert_or_assign(std::string(key), std::move(text));
}

void qyGlobalUtil::GameCallSDKFunction(std::string_view command, const std::string& first,
                                       const std::string& second) {
    // Other commands pass without effect.
    if (command == "openurl") engine::openWebPage(first);
    if (command == "gameoption" && first == "clipboard") engine::copyToClipboard(second);
}

void qyGlobalUtil::payOrderInfoSend(const std::string&, const std::string&) {
    platform::logInfo("No channel takes payments here");
}

void qyGlobalUtil::shareTxtAndImage(const std::string&, const std::string&) {
    platform::logWarning("Nothing can be shared from here");
}

void qyGlobalUtil::exitGame() { engine::quitApplication(); }
