#pragma once
#include "localserver/Role.h"
#include "localserver/storage/Database.h"

/// Every account's role, by user id: JSON in the database, part by part, and an object while it is played.
class Roles {
public:
    explicit Roles(Database& database) : database_(database) {}

    /// As it was loaded or changed last; null for one that never was.
    Role* find(const std::string& userId);

    // Within a transaction:
    /// Of all roles there are.
    std::vector<std::string> userIds();
    /// The first of those whose names have that part. None of them is read for it.
    std::vector<std::int64_t> named(std::string_view part, int most);
    /// Read anew only when another server has changed it. Null when the account has none yet.
    Role* load(const std::string& userId);
    Role& add(const std::string& userId, Role role);
    /// Writes the parts of a role that was loaded or added which have changed since a copy was taken.
    void save(const std::string& userId, const Role& before);

private:
    struct Played {
        Role role;
        std::string revision;  ///< of the newest part that the database has
    };
    Role read(const std::string& userId);
    void write(const std::string& userId, const Value& document);

    Database& database_;
    std::map<std::string, Played> played_;
};
