/*
 * Routes each request by its exact path to the login server, or else to the account platform, with
 * one database behind them and the game server. Requests that need password hashes are tried again
 * from the start once these have been made.
 */
#include "localserver/LocalServer.h"

#include "protocol/login/Messages.h"

// Nobody can take hashes away that are in no file, and tests sign in a thousand times.
LocalServer::LocalServer() : database_(Database::kInMemory), passwordCost_(Passwords::Quick) {}

LocalServer::LocalServer(const std::string& folder) : database_(folder + "/saves.sqlite") {}

// The copy brings the other's accounts along, so they are deleted afterwards. Setting the sequence
// to 100000 makes 100001 the next account's id.
void LocalServer::takeOver(LocalServer& other) {
    database_.copy(other.database_);
    database_.transaction([this]() -> Reply {
        database_.run("DELETE FROM accounts");
        database_.run("DELETE FROM devices");
        database_.run("UPDATE sqlite_sequence SET seq = 100000 WHERE name = 'accounts'");
        return Value();
    });
}

// Blocks until there is an answer. The same passwords object goes through every round, so hashes
// made in one are there for the next.
std::string LocalServer::http(std::string_view path, const platform::Form& query, std::string_view body) {
    Passwords passwords(passwordCost_);
    std::optional<std::string> answer;
    while (!(answer = http(path, query, body, passwords))) passwords.makeHashes();
    return *answer;
}

std::optional<std::string> LocalServer::http(std::string_view path, const platform::Form& query,
                                             std::string_view body, Passwords& passwords) {
    if (path == "/api_lite/login") return login_.signIn(query, MSG_ID::LS_Login_Ack);
    if (path == "/api_lite/visitor_init") return login_.addVisitor();
    if (path == "/api_lite/visitor_bind") return login_.signIn(query, MSG_ID::LS_VisitorBind_Ack);
    if (path == "/api_lite/") {
        const auto data = query.find("data");
        return login_.answer(data == query.end() ? "" : data->second);
    }
    return AccountPlatform(database_, passwords).answer(path, body);
}
