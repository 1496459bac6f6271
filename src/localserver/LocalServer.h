#pragma once
#include "localserver/GameServer.h"
#include "localserver/login/AccountPlatform.h"
#include "localserver/login/LoginServer.h"

/// All the servers that the client needs, for trying it anywhere: account platform, login server, area server
/// and game server. It works without sockets; `LocalWebServer` gives it some.
class LocalServer {
public:
    /// Forgets everything when it ends.
    LocalServer();
    /// Keeps accounts and roles in the folder.
    explicit LocalServer(const std::string& folder);

    /// For tests: has from now on the other one's roles, and no account. So who registers first plays on as
    /// the first there.
    void takeOver(LocalServer& other);

    /// Answers a GET or a POST.
    std::string http(std::string_view path, const platform::Form& query, std::string_view body);
    /// The same, for whoever serves others while the request's passwords are hashed: nothing until then.
    std::optional<std::string> http(std::string_view path, const platform::Form& query, std::string_view body,
                                    Passwords& passwords);
    Passwords::Cost passwordCost() const { return passwordCost_; }
    /// Accounts and roles, for whoever finds them damaged.
    Database& saves() { return database_; }
    void setGamePort(int port) { login_.gamePort = port; }
    GameServer& game() { return game_; }

private:
    Database database_;
    Passwords::Cost passwordCost_ = Passwords::Slow;
    LoginServer login_{database_};
    GameServer game_{database_};
};
