#pragma once
#include "localserver/LocalServer.h"
#include "platform/WebServer.h"

/// Puts the local server on a port of this machine.
class LocalWebServer {
public:
    /// Port 0 takes any free one.
    LocalWebServer(platform::NetworkLoop& loop, LocalServer& server, int port = 0);

    /// 0 when the port was taken.
    int port() const { return web_.port(); }
    std::string address() const { return "http://127.0.0.1:" + std::to_string(port()); }

    /// What it makes lives while the server works on something, for whoever counts its time.
    std::function<std::shared_ptr<void>()> watch = [] { return nullptr; };

private:
    using Exchange = std::shared_ptr<platform::HttpExchange>;
    using Peer = std::shared_ptr<platform::WebSocketPeer>;

    platform::WebServerEvents events();
    void later(std::function<void()> call);
    void answer(const Exchange& exchange, const std::shared_ptr<Passwords>& passwords);
    void connect(const Peer& peer);

    platform::NetworkLoop& loop_;
    LocalServer& server_;
    std::map<platform::WebSocketPeer*, std::shared_ptr<GameSession>> sessions_;
    platform::WebServer web_;
};
