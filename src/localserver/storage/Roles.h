#pragma once
#include "localserver/Role.h"
#include "localserver/storage/Database.h"

/// Every account's role, by user id: a JSON document in the database, and an object while it is played.
class Roles {
public:
    explicit Roles(Database& database) : database_(database) {}

    /// As it was loaded or changed last; null for one that never was.
    Role* find(const std::string& userId);

    // Within a transaction:
    /// Of all roles there are.
    std::vector<std::string> userIds();
    /// Read anew only when another server has changed it. Null when the account has none yet.
    Role* load(const std::string& userId);
    Role& add(const std::string& userId, Role role);
    /// Of a role that was loaded or added.
    void save(const std::string& userId);

private:
    struct Played {
        Role role;
        std::string stored;  ///< what the database holds of it
    };

    Database& database_;
    std::map<std::string, Played> played_;
};
