#pragma once
#include <memory>

#include "platform/NetworkLoop.h"
#include "platform/Url.h"

namespace platform {

/// A request waiting for its answer, now or later. Let go without one, it drops the connection.
class HttpExchange {
public:
    virtual ~HttpExchange() = default;
    virtual void answer(std::string body, int status = 200) = 0;
    /// Whoever asked has given up. Any thread may ask.
    virtual bool isGone() const = 0;

    std::string method;
    std::string path;
    Form query;
    std::string body;
};

/// The server's end of a WebSocket.
class WebSocketPeer {
public:
    virtual ~WebSocketPeer() = default;
    virtual void send(std::string text) = 0;
    /// Closes once everything has been sent.
    virtual void close() = 0;
};

struct WebServerEvents {
    std::function<void(std::shared_ptr<HttpExchange>)> requested;
    std::function<void(std::shared_ptr<WebSocketPeer>)> connected;
    std::function<void(const std::shared_ptr<WebSocketPeer>&, std::string text)> received;
    std::function<void(const std::shared_ptr<WebSocketPeer>&)> closed;
};

/// Answers HTTP requests and WebSockets on one port of this machine, unseen from outside.
class WebServer {
public:
    /// Port 0 takes any free one.
    WebServer(NetworkLoop& loop, WebServerEvents events, int port = 0);
    /// Drops every WebSocket and takes no more requests.
    ~WebServer();

    /// Where it listens; 0 when the port was taken.
    int port() const;

private:
    struct Inner;
    std::shared_ptr<Inner> inner_;
};

}  // namespace platform
