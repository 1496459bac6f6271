#pragma once
#include <memory>
#include <string>

#include "platform/WebSocketEvents.h"

namespace platform {
class NetworkLoop;
}

/// The line to a game server. Tests put a server of their own at its other end.
class GameConnection {
public:
    virtual ~GameConnection() = default;
    /// Starts anew; an earlier connection is dropped without a word.
    virtual void connect(const std::string& address) = 0;
    virtual bool isOpen() const = 0;
    virtual void send(std::string text) = 0;
    virtual void close() = 0;

    /// Whom it tells. Set once, before connecting.
    platform::WebSocketEvents events;
};

std::unique_ptr<GameConnection> makeWebSocketConnection(platform::NetworkLoop& loop);
