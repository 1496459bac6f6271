#pragma once
#include <deque>

#include "base/data/Described.h"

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
BOOST_DESCRIBE_STRUCT(Account, (), (UserId, Guid, Name, Phone, Password, Token, Ticket, IsVisitor))

/// All accounts, kept in one file.
class Accounts {
public:
    explicit Accounts(std::string file);

    /// Whether a new account may bear the name.
    bool isFree(std::string_view name);
    Account& add(std::string name);
    /// For someone who has thought of no name yet.
    Account& addVisitor();
    /// A bound phone number names an account, too.
    Account* withName(std::string_view name);
    Account* withUserId(std::string_view userId);
    void save() const;

private:
    std::string file_;
    std::deque<Account> accounts_;  ///< which leaves its accounts where they are
};

/// Makes a new secret, notes its hash in the account's field and answers it in the clear.
std::string issueSecret(std::string& hash);
bool isSecret(std::string_view secret, std::string_view hash);
