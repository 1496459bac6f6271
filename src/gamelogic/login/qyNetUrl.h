#pragma once
#include <memory>
#include <string>

/// Where the servers are. Their hosts are settings of config/client.json, until the game is sent elsewhere.
struct qyNetUrl {
    qyNetUrl();
    /// All servers on one host: "http://127.0.0.1:8000".
    explicit qyNetUrl(const std::string& host);

    /// Before the path of a request to the account platform.
    std::string qy_account_api;
    /// Before the query of a request to the login server.
    std::string loginServer_url;
    /// The same for a guest's first sign-in.
    std::string visitorInit_url;
    /// Before a message to the area server.
    std::string areaReq_url;
    std::string reportgameData_url;

private:
    qyNetUrl(const std::string& account, const std::string& login, const std::string& area,
             const std::string& report);
};

extern std::unique_ptr<qyNetUrl> g_NetUrl;
