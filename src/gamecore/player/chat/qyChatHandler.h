#pragma once
#include <optional>
#include <string>

enum class E_TRAN_TYPE { CHAT = 1, COMMENT, MAIL };
#include "base/data/Value.h"

/// What is said in the chat's channels.
class qyChatHandler {
public:
    /// A message of the legion or a private one is unread.
    bool notifyChat = false;

    /// The language into which texts are translated, as the translating service names it.
    std::string defaultTransLan = "zh";
    /// The latest translation: who asked for it and when, the text and what it became.
    std::optional<E_TRAN_TYPE> transType;
    double lastTransTime = 0;
    std::string preTransStr, endTransStr;
    /// When the player may speak again in each channel.
    Value cdInfo;
};
