#pragma once
#include <memory>
#include <string_view>

#include "platform/NetworkLoop.h"
#include "platform/WebSocketEvents.h"

namespace platform {

class WebSocketSession;

/// One connection at a time to a ws or wss address. It pings an idle peer and closes when none is left.
class WebSocketClient {
public:
    WebSocketClient(NetworkLoop& loop, WebSocketEvents events);
    ~WebSocketClient();

    /// Starts anew: an earlier connection is dropped without a word.
    void connect(std::string_view address);
    bool isOpen() const;
    /// Texts arrive in the order of their sending; sent while closed, they are lost.
    void send(std::string text);
    void close();

private:
    void giveUpIn(double seconds, std::string reason);

    NetworkLoop& loop_;
    WebSocketEvents events_;
    std::shared_ptr<WebSocketSession> session_;
};

}  // namespace platform
