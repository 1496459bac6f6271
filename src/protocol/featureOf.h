#pragma once
#include "protocol/Messages.h"

/// Which part of the game a message is about: "WS_Arena" of all that is about the arena.
inline std::string_view featureOf(MessageId message) {
    constexpr std::string_view kPrefix = "WS_";
    const std::string_view name = messageName(message);
    return name.substr(0, name.find('_', kPrefix.size()));
}
