#pragma once
#include "localserver/Reply.h"
#include "localserver/login/Accounts.h"
#include "platform/Url.h"

enum class MessageId : std::uint64_t;

/// Turns a sign-in into a ticket for the game server, and tells where that is: login server and area server
/// in one.
class LoginServer {
public:
    explicit LoginServer(Database& database) : database_(database) {}

    /// Where players find the game server.
    int gamePort = 0;

    /// A ticket for the account whose token the query bears, in an answer of that name.
    std::string signIn(const platform::Form& query, MessageId answer);
    /// An account for a guest, and the token that signs it in.
    std::string addVisitor();
    std::string answer(std::string_view envelope);

private:
    /// The proof is "user id;token".
    Reply issueTicket(std::string_view proof);
    /// On which servers the player of that account has a role.
    std::string tellRoles(const std::string& guid);
    Value gameServer() const;
    Value notices() const;

    Database& database_;
    Accounts accounts_{database_};
};
