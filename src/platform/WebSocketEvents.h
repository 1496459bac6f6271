#pragma once
#include <functional>
#include <string>

namespace platform {

/// What a WebSocket tells its user. Each connection that was asked for ends in one `closed`, opened or not.
struct WebSocketEvents {
    std::function<void()> opened;
    std::function<void(std::string text)> received;
    std::function<void(std::string reason)> closed;
};

}  // namespace platform
