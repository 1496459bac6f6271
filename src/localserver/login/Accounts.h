#pragma once
#include "localserver/storage/Database.h"

/// Someone who may play. Of every secret there is only a hash.
struct Account {
    std::string UserId;
    std::string Guid;
    std::string Name;
    std::string Phone;  ///< "" while none is bound
    std::string Password;
    std::string Token;   ///< proves a sign-in to the login server
    std::string Ticket;  ///< proves it to the game server
    bool IsVisitor = false;
};

/// All accounts. It works within a transaction of its database, and hands out copies: `save` keeps a change.
class Accounts {
public:
    explicit Accounts(Database& database) : database_(database) {}

    /// Whether a new account may bear the name.
    bool isFree(std::string_view name);
    Account add(std::string name);
    /// For someone who has thought of no name yet.
    Account addVisitor();
    /// A bound phone number names an account, too.
    std::optional<Account> withName(std::string_view name);
    std::optional<Account> withUserId(std::string_view userId);
    void save(const Account& account);
    /// Notes a device on which the account has signed in.
    void noteDevice(const Account& account, std::string_view device);
    bool knowsDevice(const Account& account, std::string_view device);

private:
    /// Under a new id, and without a name yet.
    Account reserve();

    Database& database_;
};

/// Makes a new secret, notes its hash in the account's field and answers it in the clear.
std::string issueSecret(std::string& hash);
bool isSecret(std::string_view secret, std::string_view hash);
