#pragma once
#include "gamelogic/state/Client.h"

class LocalServer;

/// Joins a client and a local server without sockets. What is sent arrives with the next frame.
class DirectLines {
public:
    explicit DirectLines(LocalServer& server) : server_(server) {}

    /// For one client, which mustn't outlive this.
    Lines connect();
    /// Ends the connection to the game server.
    void cut();
    /// As if the game server had sent it.
    void tell(std::string frame);

    /// What comes just before a frame, from the same side: for tests that feed rubbish.
    using Forerunners = std::function<std::vector<std::string>(const std::string& frame)>;
    Forerunners beforeRequest, beforeAnswer;
    /// While it is set, nothing gets through.
    bool isDown = false;
    /// Every frame that reached the game server.
    std::vector<std::string> sent;

private:
    class Connection;
    void deliver();

    LocalServer& server_;
    Connection* connection_ = nullptr;
    std::vector<std::function<void()>> underWay_;
};
