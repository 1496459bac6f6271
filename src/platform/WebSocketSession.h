#pragma once
// A heavy header, for the network sources of this folder only.
#include <boost/beast/http/message.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>

#include "platform/NetStream.h"
#include "platform/WebServer.h"
#include "platform/WebSocketEvents.h"

namespace platform {

/// One WebSocket from its opening handshake to its end, on either side.
class WebSocketSession : public WebSocketPeer, public std::enable_shared_from_this<WebSocketSession> {
public:
    using Request = beast::http::request<beast::http::string_body>;

    WebSocketSession(NetStream stream, WebSocketEvents events)
        : socket_(std::move(stream)), events_(std::move(events)) {}

    /// Connects to a server.
    void open(Url url);
    /// Takes up a client's request for a WebSocket. A broken one ends without a word.
    void accept(Request request);

    bool isOpen() const { return state_ == State::Open; }
    void send(std::string text) override;
    void close() override;
    /// Ends a session that is still opening or closing.
    void giveUp(std::string reason);
    /// Ends at once and without a word.
    void abandon();

private:
    enum class State { Opening, Open, Closing, Ended };

    asio::awaitable<void> runClient(Url url);
    asio::awaitable<void> runServer(Request request);
    asio::awaitable<void> receive();
    asio::awaitable<void> sendQueue();
    void wakeSender();
    void setLimits(std::size_t largestText);
    void end(std::string reason);

    beast::websocket::stream<NetStream, false> socket_;
    WebSocketEvents events_;
    State state_ = State::Opening;
    std::deque<std::string> queue_;
    std::size_t waitingBytes_ = 0;
    bool sending_ = false;
};

}  // namespace platform
