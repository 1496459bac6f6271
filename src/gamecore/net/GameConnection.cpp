/*
 * Puts a WebSocket client behind the GameConnection interface, passing calls down to it and what
 * it reports up to `events`.
 */
#include "gamecore/net/GameConnection.h"

#include "platform/WebSocketClient.h"

namespace {

class WebSocketConnection final : public GameConnection {
public:
    // The callbacks read `events` when they fire, so it may be filled after construction. They
    // hold `this`, so the object must stay where it is.
    explicit WebSocketConnection(platform::NetworkLoop& loop)
        : client_(loop, {[this] { events.opened(); },
                         [this](std::string text) { events.received(std::move(text)); },
                         [this](std::string reason) { events.closed(std::move(reason)); }}) {}

    void connect(const std::string& address) override { client_.connect(address); }
    bool isOpen() const override { return client_.isOpen(); }
    void send(std::string text) override { client_.send(std::move(text)); }
    void close() override { client_.close(); }

private:
    platform::WebSocketClient client_;
};

}  // namespace

std::unique_ptr<GameConnection> makeWebSocketConnection(platform::NetworkLoop& loop) {
    return std::make_unique<WebSocketConnection>(loop);
}
