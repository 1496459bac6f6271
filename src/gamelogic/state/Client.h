#pragma once
#include "engine/Application.h"
#include "gamebase/widget/qyNetTipConnecting.h"
#include "gamecore/net/GameConnection.h"
#include "gamelogic/net/qyHttpMsgHandler.h"

namespace platform {
class NetworkLoop;
}

/// How the client reaches its servers.
struct Lines {
    /// The host of all servers, "http://127.0.0.1:8000"; "" for those of config/client.json.
    std::string host;
    qyHttpMsgHandler::Send http;
    std::unique_ptr<GameConnection> game;
    /// Hands over what has arrived; called before each frame.
    std::function<void()> deliver;
};
Lines networkLines(platform::NetworkLoop& loop, std::string host = {});

/// The running game. It makes all that lives as long as the application, enters the first state and takes the
/// stage's frames from then on.
class Client {
public:
    /// What the device must remember is kept in the folder.
    Client(Lines lines, const std::string& writableFolder);
    ~Client();
    Client(const Client&) = delete;

    void onLifecycle(engine::Lifecycle change);

private:
    void openChannels(Lines& lines);
    void createStateMachine();
    /// What a tap has asked the game server for, the player waits for, but not over a fight.
    void coverScreen();

    qyNetTipConnecting gameTip_;
    bool isCovered_ = false;
};
