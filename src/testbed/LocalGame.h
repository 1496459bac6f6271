#pragma once
#include "localserver/ServerTime.h"
#include "localserver/role/Start.h"
#include "platform/Clock.h"
#include "protocol/Messages.h"
#include "testbed/DirectLines.h"
#include "testbed/Traveller.h"

class LocalServer;
class LocalWebServer;
struct Role;
struct TestSwitches;

/// The whole client on a new device, a local server of its own, and somebody who plays. Time passes only when
/// the player lets it.
class LocalGame {
public:
    enum class Over { DirectLines, Sockets };
    explicit LocalGame(Over over = Over::DirectLines);
    ~LocalGame();

    Traveller player;

    /// Past the logo and the login screen, as a new player, until the city stands or a beginner's story
    /// begins.
    void enterGame(Start start = Start::Newcomer);
    /// Ends the client and starts it again on the same device.
    void restartClient();
    Client& client() { return *client_; }

    /// For what others do there.
    LocalServer& server() { return *server_; }
    TestSwitches& switches();
    /// The player as the server knows them; after signing in.
    Role& role();
    /// Not over sockets.
    DirectLines& lines() { return *lines_; }
    /// The bodies of all such requests that reached the game server; not over sockets.
    std::vector<Value> sent(MessageId request) const;

private:
    struct Folder {
        Folder();
        ~Folder();
        std::string path;
    };
    void frame();

    platform::ManualClock clock_{kOrdinaryNoon};
    ManualServerClock serverClock_{kOrdinaryNoon};
    Folder folder_;
    std::unique_ptr<LocalServer> server_;
    std::unique_ptr<DirectLines> lines_;
    std::unique_ptr<platform::NetworkLoop> loop_;
    std::unique_ptr<LocalWebServer> web_;
    std::unique_ptr<Client> client_;
};
